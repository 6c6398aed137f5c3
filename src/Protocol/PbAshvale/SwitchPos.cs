using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbAshvale;

public sealed class SwitchPos : PooledMessage<SwitchPos>
{
    [Field(1)] public int PosIndex1 { get; set; }
    [Field(2)] public int PosIndex2 { get; set; }
}
