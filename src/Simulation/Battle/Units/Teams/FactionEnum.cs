namespace Hexbond.Simulation.Battle.Units.Teams;

/// <summary>
/// The side on which a unit fights; it is the unit's team id, too. Either can be this client's, as
/// <see cref="IBattleMatch.SelfFaction"/> tells.
/// </summary>
public enum FactionEnum
{
    None = 0,
    Opponent = 1,
    Player = 2,
}
