using System.Text.Json;
using System.Text.Json.Serialization;
using Hexbond.Engine.Graphics;

namespace Hexbond.Game.Presentation.Content;

/// <summary>
/// Reads how something looks from JSON: colors are "#RRGGBB" or "#RRGGBBAA", an unknown field is a fault.
/// </summary>
public static class LookReader
{
    private static readonly JsonSerializerOptions Options = new()
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter(), new ColorConverter() },
    };

    public static T Read<T>(string json) =>
        JsonSerializer.Deserialize<T>(json, Options) ?? throw new JsonException("The file says nothing.");

    private sealed class ColorConverter : JsonConverter<Color>
    {
        public override Color Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Color.TryParse(reader.GetString(), out var color)
                ? color
                : throw new JsonException($"'{reader.GetString()}' is not a color.");

        public override void Write(Utf8JsonWriter writer, Color value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value.ToString());
    }
}
