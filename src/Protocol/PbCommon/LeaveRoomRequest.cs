using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbCommon;

public sealed class LeaveRoomRequest : PooledMessage<LeaveRoomRequest>
{
    [Field(1)] public ulong RoomId { get; set; }
}
