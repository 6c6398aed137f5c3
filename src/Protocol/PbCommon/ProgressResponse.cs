using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbCommon;

public sealed class ProgressResponse : PooledMessage<ProgressResponse>
{
    [Field(1)] public errorInfo? Error { get; set; }
}
