using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbCommon;

public sealed class LoginResponse : PooledMessage<LoginResponse>
{
    [Field(1)] public errorInfo? Error { get; set; }
    [Field(2)] public bool IsReconnect { get; set; }
}
