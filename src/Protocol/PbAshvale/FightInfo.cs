using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbAshvale;

/// <summary>The score after a fight, counted from the sender's side.</summary>
public sealed class FightInfo : PooledMessage<FightInfo>
{
    [Field(1)] public int SelfVictoryCount { get; set; }
    [Field(2)] public int OtherVictoryCount { get; set; }
    [Field(3)] public int FightCount { get; set; }
}
