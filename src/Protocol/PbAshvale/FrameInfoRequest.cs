using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbAshvale;

public sealed class FrameInfoRequest : PooledMessage<FrameInfoRequest>;
