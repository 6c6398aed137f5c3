using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbCommon;

public sealed class LeaveRoomRequest : PooledMessage<LeaveRoomRequest>
{
    [Field(1)] public ulong RoomId { get; set; }
}

/// <summary>Also the body of the push "onLeaveRoom".</summary>
public sealed class LeaveRoomResponse : PooledMessage<LeaveRoomResponse>
{
    [Field(1)] public errorInfo? Error { get; set; }
}
