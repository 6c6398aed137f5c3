using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbCommon;

public sealed class CreateRoomResponse : PooledMessage<CreateRoomResponse>
{
    [Field(1)] public errorInfo? Error { get; set; }
    [Field(2)] public roomInfo? Data { get; set; }
}
