namespace Hexbond.Simulation.Lockstep.Entities;

/// <summary>What moves an entity.</summary>
public enum EntityMovementType
{
    None = 0,
    RigidBody = 1,
    Pathfinding = 2,
}
