namespace Hexbond.Protocol.Link;

/// <param name="Heartbeat">The seconds between two heartbeats; 0 for none.</param>
/// <param name="Dict">The two-byte codes of routes, if the server has any.</param>
public sealed record HandshakeSettings(ushort Heartbeat, Dictionary<string, ushort>? Dict);
