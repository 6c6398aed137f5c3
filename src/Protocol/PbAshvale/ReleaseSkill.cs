using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbAshvale;

public sealed class ReleaseSkill : PooledMessage<ReleaseSkill>
{
    [Field(1)] public int EntityID { get; set; }
}
