using Hexbond.Protocol.Messages;

namespace Hexbond.Protocol.PbCommon;

public sealed class ReadyRequest : PooledMessage<ReadyRequest>;
