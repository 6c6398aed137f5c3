using Hexbond.Simulation.Battle.Units.Teams;

namespace Hexbond.Simulation.Battle.Match;

/// <summary>
/// What a player did, as it comes back in a server frame. The server vouches for the sender only: the match checks
/// all other numbers itself.
/// </summary>
public abstract record MatchInput;

/// <summary>Two slots of the sender's line-up change places.</summary>
public sealed record SwitchPosInput(FactionEnum Faction, int PosIndex1, int PosIndex2) : MatchInput;

/// <summary>The sender has finished arranging, or takes that back.</summary>
public sealed record SelectReadyInput(FactionEnum Faction, bool Ready) : MatchInput;

/// <summary>One of the sender's heroes is to release its skill.</summary>
public sealed record ReleaseSkillInput(FactionEnum Faction, int EntityID) : MatchInput;

/// <summary>The user switches automatic skills on or off.</summary>
public sealed record AutoSkillInput(long Uid, bool IsAutoSkill) : MatchInput;

/// <summary>The score after a fight, counted from the sender's side. The sender can rejoin at its frame.</summary>
public sealed record FightInfoInput(FactionEnum Faction, int SelfVictoryCount, int OtherVictoryCount, int FightCount)
    : MatchInput;
