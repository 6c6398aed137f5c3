using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbAshvale;

public sealed class BattleInfoRequest : PooledMessage<BattleInfoRequest>
{
    /// <summary>The number of the fight, from 0.</summary>
    [Field(1)] public long Round { get; set; }
}
