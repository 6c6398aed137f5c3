using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbAshvale;

public sealed class FrameInfoRequest : PooledMessage<FrameInfoRequest>;

public sealed class FrameInfoResponse : PooledMessage<FrameInfoResponse>
{
    /// <summary>The server's latest frame.</summary>
    [Field(1)] public uint FrameID { get; set; }
}
