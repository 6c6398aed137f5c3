namespace Hexbond.Simulation.Lockstep.Entities;

public enum EntityMovementType
{
    None = 0,
    RigidBody = 1,
    Pathfinding = 2,
}
