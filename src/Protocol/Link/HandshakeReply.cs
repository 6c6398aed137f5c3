using System.Text.Json;

namespace Hexbond.Protocol.Link;

/// <summary>The server's answer to a handshake, as JSON text.</summary>
public sealed record HandshakeReply(int Code, HandshakeSettings? Sys)
{
    public const int Accepted = 200;

    public byte[] ToBytes() => JsonSerializer.SerializeToUtf8Bytes(this, JsonSerializerOptions.Web);

    /// <returns>Null for a text that is no handshake reply.</returns>
    public static HandshakeReply? Parse(ReadOnlySpan<byte> text)
    {
        try
        {
            return JsonSerializer.Deserialize<HandshakeReply>(text, JsonSerializerOptions.Web);
        }
        catch (JsonException)
        {
            return null;
        }
    }
}

/// <param name="Heartbeat">The seconds between two heartbeats; 0 for none.</param>
/// <param name="Dict">The two-byte codes of routes, if the server has any.</param>
public sealed record HandshakeSettings(ushort Heartbeat, Dictionary<string, ushort>? Dict);
