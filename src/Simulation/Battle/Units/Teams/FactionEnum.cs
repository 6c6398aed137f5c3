namespace Hexbond.Simulation.Battle.Units.Teams;

/// <summary>The side on which a unit fights; it is the unit's team id, too.</summary>
public enum FactionEnum
{
    None = 0,
    Opponent = 1,
    Player = 2,
}
