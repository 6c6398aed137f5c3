using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.Dormant.Opcode.Ranks;

// A player's public profile.

[Message(MessageOpcodes.BaseRoleInfoProto)]
public sealed class BaseRoleInfoProto : PooledMessage<BaseRoleInfoProto>
{
    [Field(1)] public long UnitId { get; set; }
    [Field(2)] public string AvatarBorderImg { get; set => field = NotNull(value); } = "";
    [Field(3)] public string AvatarImg { get; set => field = NotNull(value); } = "";
    [Field(4)] public string Nickname { get; set => field = NotNull(value); } = "";
    [Field(5)] public int Level { get; set; }
    [Field(6)] public int Sex { get; set; }
    [Field(7)] public int Exp { get; set; }
    [Field(8)] public int OnlineStatus { get; set; }
    [Field(9)] public string AvatarBorderImgName { get; set => field = NotNull(value); } = "";
    [Field(10)] public string AvatarImgName { get; set => field = NotNull(value); } = "";
    [Field(11)] public string UnionCode { get; set => field = NotNull(value); } = "";
    [Field(12)] public int Uid { get; set; }
    [Field(13)] public double Lng { get; set; }
    [Field(14)] public double Lat { get; set; }
}

[Message(MessageOpcodes.C2M_GetPlayerInfo)]
public sealed class C2M_GetPlayerInfo : RpcRequest<C2M_GetPlayerInfo>, ILocatedRequest
{
    [Field(1)] public long UnitId { get; set; }
}

[Message(MessageOpcodes.M2C_GetPlayerInfo)]
public sealed class M2C_GetPlayerInfo : RpcResponse<M2C_GetPlayerInfo>, ILocatedResponse
{
    [Field(1)] public BaseRoleInfoProto? BaseRoleInfoProto { get; set; }
}
