using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbCommon;

public sealed class MatchResponse : PooledMessage<MatchResponse>
{
    [Field(1)] public errorInfo? Error { get; set; }
}
