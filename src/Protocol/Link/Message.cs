namespace Hexbond.Protocol.Link;

/// <summary>
/// What a data package carries. Only requests and responses have an id, and a response has no route.
/// </summary>
public readonly record struct Message(MessageType Type, uint Id, string Route, byte[] Data);
