using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbCommon;

public sealed class ReadyRequest : PooledMessage<ReadyRequest>;

public sealed class ReadyResponse : PooledMessage<ReadyResponse>
{
    [Field(1)] public errorInfo? Error { get; set; }
}
