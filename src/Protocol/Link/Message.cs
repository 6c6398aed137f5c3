namespace Hexbond.Protocol.Link;

/// <summary>
/// What a data package carries. Only requests and responses have an id, and a response has no route.
/// </summary>
public readonly record struct Message(MessageType Type, uint Id, string Route, byte[] Data);

public enum MessageType : byte
{
    /// <summary>From the client; the response carries the same id.</summary>
    MSG_REQUEST = 0,
    /// <summary>From the client, without an answer.</summary>
    MSG_NOTIFY = 1,
    MSG_RESPONSE = 2,
    /// <summary>From the server, unasked.</summary>
    MSG_PUSH = 3,
}
