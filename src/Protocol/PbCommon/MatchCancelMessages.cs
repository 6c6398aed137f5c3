using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbCommon;

public sealed class MatchCancelRequest : PooledMessage<MatchCancelRequest>
{
    [Field(1)] public gameType GameType { get; set; }
}

public sealed class MatchCancelResponse : PooledMessage<MatchCancelResponse>
{
    [Field(1)] public errorInfo? Error { get; set; }
}
