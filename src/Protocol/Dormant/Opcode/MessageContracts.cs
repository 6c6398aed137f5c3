namespace Hexbond.Protocol.Dormant.Opcode;

/// <summary>What may travel alone on the opcode channel. This is not the protobuf package's interface.</summary>
public interface IMessage;

/// <summary>The channel numbers it, and waits for the response that bears the same number.</summary>
public interface IRpcRequest : IMessage
{
    int RpcId { get; set; }
}

/// <summary>Completes the request with the same <see cref="RpcId"/>.</summary>
public interface IRpcResponse : IMessage
{
    /// <summary>One of <see cref="ErrorCode"/>; 0 is success.</summary>
    int Error { get; set; }

    /// <summary>The text that goes with an error.</summary>
    string Message { get; set; }

    int RpcId { get; set; }
}

/// <summary>A push: the channel publishes it under its opcode.</summary>
public interface IActorMessage : IMessage;

/// <summary>A message that belongs to one logic frame.</summary>
public interface IFrameMessage : IMessage
{
    long Id { get; set; }
}

/// <summary>A request that brings its own number.</summary>
public interface IRequest : IMessage
{
    uint Sequence { get; }
}

/// <summary>The answer to an <see cref="IRequest"/>.</summary>
public interface IResponse : IMessage
{
    uint Sequence { get; }
}

// The rest tells the servers which actor a message is for.

public interface IActorRequest : IRpcRequest;
public interface IActorResponse : IRpcResponse;

public interface ILocatedMessage : IActorRequest;
public interface ILocatedRequest : IActorRequest;
public interface ILocatedResponse : IActorResponse;

public interface IActorChatInfoMessage : IActorMessage;
public interface IActorChatInfoRequest : IActorRequest;
public interface IActorChatInfoResponse : IActorResponse;

public interface IActorRankInfoMessage : IActorMessage;
public interface IActorRankInfoRequest : IActorRequest;
public interface IActorRankInfoResponse : IActorResponse;

public interface IActorAdvertPositionAuctionMessage : IActorMessage;
public interface IActorAdvertPositionAuctionRequest : IActorRequest;
public interface IActorAdvertPositionAuctionResponse : IActorResponse;
