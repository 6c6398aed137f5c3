using Google.Protobuf.Collections;
using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.Dormant.Opcode.Ranks;

// Ranking lists.

[Message(MessageOpcodes.RankInfoProto)]
public sealed class RankInfoProto : PooledMessage<RankInfoProto>
{
    [Field(1)] public long Id { get; set; }
    [Field(2)] public long UnitId { get; set; }
    [Field(3)] public string AvatarBorderImg { get; set => field = NotNull(value); } = "";
    [Field(4)] public string AvatarImg { get; set => field = NotNull(value); } = "";
    [Field(5)] public string Nickname { get; set => field = NotNull(value); } = "";
    [Field(6)] public int Level { get; set; }
    [Field(7)] public int Sex { get; set; }
    [Field(8)] public int Count { get; set; }
    [Field(9)] public int RankType { get; set; }
    [Field(10)] public int RankZoneType { get; set; }
    [Field(11)] public string AvatarBorderImgName { get; set => field = NotNull(value); } = "";
    [Field(12)] public string AvatarImgName { get; set => field = NotNull(value); } = "";
}

[Message(MessageOpcodes.C2Rank_GetRanksInfo)]
public sealed class C2Rank_GetRanksInfo : PooledMessage<C2Rank_GetRanksInfo>, IActorRankInfoRequest
{
    [Field(1)] public int RpcId { get; set; }
    [Field(2)] public int RankType { get; set; }
    [Field(3)] public int RankZoneType { get; set; }
}

[Message(MessageOpcodes.Rank2C_GetRanksInfo)]
public sealed class Rank2C_GetRanksInfo : RpcResponse<Rank2C_GetRanksInfo>, IActorRankInfoResponse
{
    [Field(1)] public RepeatedField<RankInfoProto> RankInfoProtoList { get; set; } = [];
}
