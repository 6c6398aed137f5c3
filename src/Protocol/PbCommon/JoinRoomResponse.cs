using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbCommon;

/// <summary>Also the body of the push "onJoinRoom".</summary>
public sealed class JoinRoomResponse : PooledMessage<JoinRoomResponse>
{
    [Field(1)] public errorInfo? Error { get; set; }
    [Field(2)] public roomInfo? Data { get; set; }
}
