using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbAshvale;

public sealed class onGameResultNotify : PooledMessage<onGameResultNotify>
{
    /// <summary>A user id; 0 for a draw.</summary>
    [Field(1)] public long Winner { get; set; }
}
