using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbAshvale;

public sealed class SelectReady : PooledMessage<SelectReady>
{
    [Field(1)] public bool Ready { get; set; }
}
