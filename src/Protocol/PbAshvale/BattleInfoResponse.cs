using Google.Protobuf.Collections;
using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbAshvale;

public sealed class BattleInfoResponse : PooledMessage<BattleInfoResponse>
{
    [Field(1)] public RepeatedField<userInfo> Players { get; } = [];
}
