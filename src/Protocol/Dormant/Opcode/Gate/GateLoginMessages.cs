using Google.Protobuf.Collections;
using Hexbond.Protocol.Dormant.Opcode.Account;
using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.Dormant.Opcode.Gate;

// Logging in on a gate (G), and choosing a role there.

[Message(MessageOpcodes.C2G_LoginGate)]
public sealed class C2G_LoginGate : RpcRequest<C2G_LoginGate>
{
    [Field(1)] public long Key { get; set; }
    [Field(2)] public long GateId { get; set; }
}

[Message(MessageOpcodes.G2C_LoginGate)]
public sealed class G2C_LoginGate : RpcResponse<G2C_LoginGate>
{
    [Field(1)] public long PlayerId { get; set; }
}

[Message(MessageOpcodes.C2G_Login2Gate)]
public sealed class C2G_Login2Gate : RpcRequest<C2G_Login2Gate>
{
    [Field(1)] public long GateKey { get; set; }
}

[Message(MessageOpcodes.G2C_Login2Gate)]
public sealed class G2C_Login2Gate : RpcResponse<G2C_Login2Gate>;

[Message(MessageOpcodes.C2G_LoginGameGate)]
public sealed class C2G_LoginGameGate : RpcRequest<C2G_LoginGameGate>
{
    [Field(1)] public string GateSessionKey { get; set => field = NotNull(value); } = "";
    [Field(2)] public long AccountId { get; set; }
    [Field(3)] public long RoleId { get; set; }
}

[Message(MessageOpcodes.G2C_LoginGameGate)]
public sealed class G2C_LoginGameGate : RpcResponse<G2C_LoginGameGate>
{
    [Field(1)] public long PlayerId { get; set; }
}

[Message(MessageOpcodes.G2M_SecondLogin)]
public sealed class G2M_SecondLogin : RpcRequest<G2M_SecondLogin>, ILocatedRequest
{
    [Field(1)] public long GateSessionInstanceId { get; set; }
}

[Message(MessageOpcodes.M2G_SecondLogin)]
public sealed class M2G_SecondLogin : RpcResponse<M2G_SecondLogin>, ILocatedResponse;

[Message(MessageOpcodes.C2G_CreateRole)]
public sealed class C2G_CreateRole : RpcRequest<C2G_CreateRole>
{
    [Field(1)] public string Token { get; set => field = NotNull(value); } = "";
    [Field(2)] public long AccountId { get; set; }
    [Field(3)] public string Name { get; set => field = NotNull(value); } = "";
    [Field(4)] public int ServerId { get; set; }
    [Field(5)] public RepeatedField<int> GoodsId { get; set; } = [];
    [Field(6)] public int SexType { get; set; }
    [Field(7)] public string GiftCode { get; set => field = NotNull(value); } = "";
    [Field(8)] public double Lng { get; set; }
    [Field(9)] public double Lat { get; set; }
}

[Message(MessageOpcodes.G2C_CreateRole)]
public sealed class G2C_CreateRole : RpcResponse<G2C_CreateRole>
{
    [Field(1)] public RoleInfoProto? RoleInfo { get; set; }
}

[Message(MessageOpcodes.C2G_GetRoles)]
public sealed class C2G_GetRoles : RpcRequest<C2G_GetRoles>;

[Message(MessageOpcodes.G2C_GetRoles)]
public sealed class G2C_GetRoles : RpcResponse<G2C_GetRoles>
{
    [Field(1)] public RepeatedField<RoleInfoProto> RoleInfo { get; set; } = [];
}
