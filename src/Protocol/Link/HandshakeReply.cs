using System.Text.Json;
using System.Text.Json.Serialization;

namespace Hexbond.Protocol.Link;

/// <summary>The server's answer to a handshake, as JSON text.</summary>
public sealed record HandshakeReply(int Code, HandshakeSettings? Sys)
{
    public const int Accepted = 200;

    private static readonly JsonSerializerOptions Format = new(JsonSerializerOptions.Web)
    {
        Converters = { new RoundingConverter(), new RouteCodeConverter() },
    };

    public byte[] ToBytes() => JsonSerializer.SerializeToUtf8Bytes(this, Format);

    /// <returns>Null for a text that is no handshake reply.</returns>
    public static HandshakeReply? Parse(ReadOnlySpan<byte> text)
    {
        try
        {
            return JsonSerializer.Deserialize<HandshakeReply>(text, Format);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>JSON has one kind of number: a server may write 200 as 200.0, and 0 as null.</summary>
    private sealed class RoundingConverter : JsonConverter<int>
    {
        public override int Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            double.ConvertToInteger<int>(Math.Round(JsonSerializer.Deserialize<double?>(ref reader, options) ?? 0));

        public override void Write(Utf8JsonWriter writer, int value, JsonSerializerOptions options) =>
            writer.WriteNumberValue(value);
    }

    /// <summary>A code that were rounded or cut to two bytes would name another route.</summary>
    private sealed class RouteCodeConverter : JsonConverter<ushort>
    {
        public override ushort Read(
            ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            JsonSerializer.Deserialize<double>(ref reader, options) is var code && ushort.CreateSaturating(code) == code
                ? (ushort)code
                : throw new JsonException($"{code} is no route code.");

        public override void Write(Utf8JsonWriter writer, ushort value, JsonSerializerOptions options) =>
            writer.WriteNumberValue(value);
    }
}

/// <param name="Heartbeat">The seconds between two heartbeats; 0 or less for none.</param>
/// <param name="Dict">The two-byte codes of routes, if the server has any.</param>
public sealed record HandshakeSettings(int Heartbeat, Dictionary<string, ushort>? Dict);
