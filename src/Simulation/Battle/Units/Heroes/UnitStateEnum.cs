namespace Hexbond.Simulation.Battle.Units.Heroes;

/// <summary>What a hero is doing. A hero that has died keeps its last state.</summary>
public enum UnitStateEnum
{
    Idle = 0,
    Move = 1,
    Attack = 2,
    Skill = 3,
    Dead = 4,
}
