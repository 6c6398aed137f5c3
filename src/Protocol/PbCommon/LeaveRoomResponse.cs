using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbCommon;

/// <summary>Also the body of the push "onLeaveRoom".</summary>
public sealed class LeaveRoomResponse : PooledMessage<LeaveRoomResponse>
{
    [Field(1)] public errorInfo? Error { get; set; }
}
