using System.Text.Json;

namespace Hexbond.Protocol.Link;

/// <summary>The server's answer to a handshake, as JSON text.</summary>
public sealed record HandshakeReply(int Code, HandshakeSettings? Sys)
{
    public const int Accepted = 200;

    public byte[] ToBytes() => JsonSerializer.SerializeToUtf8Bytes(this, JsonSerializerOptions.Web);

    /// <exception cref="JsonException">The text is no handshake reply.</exception>
    public static HandshakeReply? Parse(ReadOnlySpan<byte> text) =>
        JsonSerializer.Deserialize<HandshakeReply>(text, JsonSerializerOptions.Web);
}
