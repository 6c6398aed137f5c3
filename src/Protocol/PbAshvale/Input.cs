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
