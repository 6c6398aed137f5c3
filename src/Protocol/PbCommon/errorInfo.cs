using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbCommon;

/// <summary>The outcome inside a reply; an absent one reads as success.</summary>
public sealed class errorInfo : PooledMessage<errorInfo>
{
    /// <summary>0 = success.</summary>
    [Field(1)] public int Code { get; set; }
    [Field(2)] public string Msg { get; set => field = NotNull(value); } = "";
}
