using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.Dormant.Opcode.Account;

// Signing in, registering and resetting a password, on the account server (A) or the realm server (R).

[Message(MessageOpcodes.C2A_LoginAccount)]
public sealed class C2A_LoginAccount : RpcRequest<C2A_LoginAccount>
{
    [Field(1)] public string Username { get; set => field = NotNull(value); } = "";
    [Field(2)] public string Password { get; set => field = NotNull(value); } = "";
    [Field(3)] public int Code { get; set; }
    [Field(4)] public int LoginType { get; set; }
}

[Message(MessageOpcodes.A2C_LoginAccount)]
public sealed class A2C_LoginAccount : RpcResponse<A2C_LoginAccount>
{
    [Field(1)] public string Token { get; set => field = NotNull(value); } = "";
    [Field(2)] public long AccountId { get; set; }
    [Field(3)] public string Password { get; set => field = NotNull(value); } = "";
}

[Message(MessageOpcodes.C2R_LoginAccount)]
public sealed class C2R_LoginAccount : RpcRequest<C2R_LoginAccount>
{
    [Field(1)] public string Username { get; set => field = NotNull(value); } = "";
    [Field(2)] public string Password { get; set => field = NotNull(value); } = "";
    [Field(3)] public int Code { get; set; }
    [Field(4)] public int LoginType { get; set; }
}

[Message(MessageOpcodes.R2C_LoginAccount)]
public sealed class R2C_LoginAccount : RpcResponse<R2C_LoginAccount>;

[Message(MessageOpcodes.C2R_RegisterAccount)]
public sealed class C2R_RegisterAccount : RpcRequest<C2R_RegisterAccount>
{
    [Field(1)] public string Username { get; set => field = NotNull(value); } = "";
    [Field(2)] public string Password { get; set => field = NotNull(value); } = "";
    [Field(3)] public int Code { get; set; }
}

[Message(MessageOpcodes.R2C_RegisterAccount)]
public sealed class R2C_RegisterAccount : RpcResponse<R2C_RegisterAccount>;

[Message(MessageOpcodes.C2R_ResetAccountPassword)]
public sealed class C2R_ResetAccountPassword : RpcRequest<C2R_ResetAccountPassword>
{
    [Field(1)] public string Username { get; set => field = NotNull(value); } = "";
    [Field(2)] public string Password { get; set => field = NotNull(value); } = "";
    [Field(3)] public int Code { get; set; }
}

[Message(MessageOpcodes.R2C_ResetAccountPassword)]
public sealed class R2C_ResetAccountPassword : RpcResponse<R2C_ResetAccountPassword>;
