using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.Dormant.Opcode.Gate;

// Entering the game, waiting in its queue, and staying connected.

[Message(MessageOpcodes.C2G_EnterGame)]
public sealed class C2G_EnterGame : RpcRequest<C2G_EnterGame>;

[Message(MessageOpcodes.G2C_EnterGame)]
public sealed class G2C_EnterGame : RpcResponse<G2C_EnterGame>
{
    [Field(1)] public long UnitId { get; set; }
}

[Message(MessageOpcodes.C2G_EnterMap)]
public sealed class C2G_EnterMap : PooledMessage<C2G_EnterMap>, IRpcRequest
{
    [Field(1)] public int RpcId { get; set; }
}

[Message(MessageOpcodes.G2C_EnterMap)]
public sealed class G2C_EnterMap : PooledMessage<G2C_EnterMap>, IRpcResponse
{
    [Field(1)] public int RpcId { get; set; }
    [Field(2)] public int Error { get; set; }
    [Field(3)] public string Message { get; set => field = NotNull(value); } = "";
    [Field(4)] public long MyId { get; set; }
}

[Message(MessageOpcodes.C2G_Enter2Map)]
public sealed class C2G_Enter2Map : RpcRequest<C2G_Enter2Map>
{
    [Field(1)] public long RoleId { get; set; }
}

[Message(MessageOpcodes.G2C_Enter2Map)]
public sealed class G2C_Enter2Map : RpcResponse<G2C_Enter2Map>
{
    [Field(1)] public bool InQueue { get; set; }
    [Field(2)] public int Count { get; set; }
    [Field(3)] public int Index { get; set; }
}

[Message(MessageOpcodes.G2C_UpdateQueue)]
public sealed class G2C_UpdateQueue : PooledMessage<G2C_UpdateQueue>, IMessage
{
    [Field(1)] public int Index { get; set; }
    [Field(2)] public int Count { get; set; }
}

[Message(MessageOpcodes.C2G_CancelQueue)]
public sealed class C2G_CancelQueue : RpcRequest<C2G_CancelQueue>
{
    [Field(1)] public long UnitId { get; set; }
}

[Message(MessageOpcodes.G2C_CancelQueue)]
public sealed class G2C_CancelQueue : RpcResponse<G2C_CancelQueue>;

[Message(MessageOpcodes.C2G_Ping)]
public sealed class C2G_Ping : RpcRequest<C2G_Ping>;

[Message(MessageOpcodes.G2C_Ping)]
public sealed class G2C_Ping : RpcResponse<G2C_Ping>
{
    [Field(1)] public long Time { get; set; }
}

[Message(MessageOpcodes.G2C_Disconnect)]
public sealed class G2C_Disconnect : PooledMessage<G2C_Disconnect>, IMessage
{
    [Field(1)] public int Error { get; set; }
}

[Message(MessageOpcodes.G2C_Test)]
public sealed class G2C_Test : PooledMessage<G2C_Test>, IMessage;

[Message(MessageOpcodes.G2C_TestHotfixMessage)]
public sealed class G2C_TestHotfixMessage : PooledMessage<G2C_TestHotfixMessage>, IMessage
{
    [Field(1)] public string Info { get; set => field = NotNull(value); } = "";
}
