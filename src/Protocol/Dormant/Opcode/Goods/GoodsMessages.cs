using Google.Protobuf.Collections;
using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.Dormant.Opcode.Goods;

// Stocking a shop, and giving goods away.

[Message(MessageOpcodes.C2M_PresentGoods)]
public sealed class C2M_PresentGoods : RpcRequest<C2M_PresentGoods>, ILocatedRequest
{
    [Field(1)] public RepeatedField<int> GoodsId { get; set; } = [];
    [Field(2)] public long ReceiveUnitId { get; set; }
}

[Message(MessageOpcodes.M2C_PresentGoods)]
public sealed class M2C_PresentGoods : RpcResponse<M2C_PresentGoods>, ILocatedResponse;

[Message(MessageOpcodes.C2M_AddGoods2Shop)]
public sealed class C2M_AddGoods2Shop : RpcRequest<C2M_AddGoods2Shop>, ILocatedRequest
{
    [Field(1)] public RepeatedField<long> GoodsIds { get; set; } = [];
    [Field(2)] public RepeatedField<int> ItemTypes { get; set; } = [];
    [Field(3)] public long ShopId { get; set; }
}

[Message(MessageOpcodes.M2C_AddGoods2Shop)]
public sealed class M2C_AddGoods2Shop : RpcResponse<M2C_AddGoods2Shop>, ILocatedResponse;

[Message(MessageOpcodes.C2M_RemoveGoods2Shop)]
public sealed class C2M_RemoveGoods2Shop : RpcRequest<C2M_RemoveGoods2Shop>, ILocatedRequest
{
    [Field(1)] public RepeatedField<long> GoodsId { get; set; } = [];
    [Field(2)] public long ShopId { get; set; }
}

[Message(MessageOpcodes.M2C_RemoveGoods2Shop)]
public sealed class M2C_RemoveGoods2Shop : RpcResponse<M2C_RemoveGoods2Shop>, ILocatedResponse;

[Message(MessageOpcodes.C2M_SetGoodsEndorseStatus)]
public sealed class C2M_SetGoodsEndorseStatus : RpcRequest<C2M_SetGoodsEndorseStatus>, ILocatedRequest
{
    [Field(1)] public long ShopId { get; set; }
    [Field(2)] public int Status { get; set; }
    [Field(3)] public RepeatedField<int> GoodsId { get; set; } = [];
    [Field(4)] public RepeatedField<int> GoodsType { get; set; } = [];
}

[Message(MessageOpcodes.M2C_SetGoodsEndorseStatus)]
public sealed class M2C_SetGoodsEndorseStatus : RpcResponse<M2C_SetGoodsEndorseStatus>, ILocatedResponse;
