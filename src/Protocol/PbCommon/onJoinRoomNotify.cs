using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbCommon;

public sealed class onJoinRoomNotify : PooledMessage<onJoinRoomNotify>
{
    [Field(2)] public roomInfo? Data { get; set; }
}
