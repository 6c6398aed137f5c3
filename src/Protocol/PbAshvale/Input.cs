using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbAshvale;

public sealed class Input : PooledMessage<Input>
{
    [Field(1)] public int Faction { get; set; }
    /// <summary>Names the one nested message that is set.</summary>
    [Field(2)] public int Sid { get; set; }
    [Field(3)] public SwitchPos? SwitchPos { get; set; }
    /// <summary>Stamped by the server.</summary>
    [Field(4)] public long Uid { get; set; }
    [Field(5)] public SelectReady? SelectReady { get; set; }
    [Field(6)] public ReleaseSkill? ReleaseSkill { get; set; }
    [Field(7)] public AutoSkill? AutoSkill { get; set; }
    [Field(8)] public FightInfo? FightInfo { get; set; }
}

public sealed class AutoSkill : PooledMessage<AutoSkill>
{
    [Field(1)] public bool AutoSkill_ { get; set; }
}

/// <summary>The score after a fight, counted from the sender's side.</summary>
public sealed class FightInfo : PooledMessage<FightInfo>
{
    [Field(1)] public int SelfVictoryCount { get; set; }
    [Field(2)] public int OtherVictoryCount { get; set; }
    [Field(3)] public int FightCount { get; set; }
}

public sealed class ReleaseSkill : PooledMessage<ReleaseSkill>
{
    [Field(1)] public int EntityID { get; set; }
}

public sealed class SelectReady : PooledMessage<SelectReady>
{
    [Field(1)] public bool Ready { get; set; }
}

public sealed class SwitchPos : PooledMessage<SwitchPos>
{
    [Field(1)] public int PosIndex1 { get; set; }
    [Field(2)] public int PosIndex2 { get; set; }
}

/// <summary>What a player does with an <see cref="Input"/>: the values of its <see cref="Input.Sid"/>.</summary>
public enum SendMessageEnum
{
    None = 0,
    Switch = 1,
    SelectReady = 2,
    ReleaseSkill = 3,
    AutoSkill = 4,
    FightInfo = 5,
}
