namespace Hexbond.Protocol.Link;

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
