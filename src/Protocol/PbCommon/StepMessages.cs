using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbCommon;

public sealed class StepRequest : PooledMessage<StepRequest>
{
    [Field(1)] public int Sid { get; set; }
}

public sealed class StepResponse : PooledMessage<StepResponse>
{
    [Field(1)] public errorInfo? Error { get; set; }
}
