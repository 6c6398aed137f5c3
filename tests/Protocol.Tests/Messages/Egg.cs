using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.Tests.Messages;

public sealed class Egg : PooledMessage<Egg>
{
    [Field(1)] public int Size { get; set; }
}
