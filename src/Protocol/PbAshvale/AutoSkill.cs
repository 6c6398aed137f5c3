using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbAshvale;

public sealed class AutoSkill : PooledMessage<AutoSkill>
{
    [Field(1)] public bool AutoSkill_ { get; set; }
}
