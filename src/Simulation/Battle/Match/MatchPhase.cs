namespace Hexbond.Simulation.Battle.Match;

/// <summary>Where a match stands.</summary>
public enum MatchPhase
{
    /// <summary>Not started, or waiting for the next selection after a rejoin.</summary>
    None,
    Select,

    /// <summary>The heroes of a fight's first round stand on the board and wait.</summary>
    Countdown,
    Round,

    /// <summary>A side has nobody left; the survivors still stand.</summary>
    RoundDecided,
    RoundResult,

    /// <summary>The score screen between two fights.</summary>
    FightResult,
    MatchResult,
}

/// <summary>The phases as the screens tell them apart: everything after the selection is the fight.</summary>
public enum FightStateEnum
{
    None = 0,
    Select = 1,
    Fight = 2,
}
