using System.Text.Json;
using System.Text.Json.Serialization;
using Hexbond.Engine.Drawing;

namespace Hexbond.Game.Presentation.Content;

/// <summary>Reads how something looks from JSON: colours are "#RRGGBB" or "#RRGGBBAA", an unknown field is a fault.</summary>
public static class LookReader
{
    private static readonly JsonSerializerOptions Options = new()
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter(), new ColourConverter() },
    };

    public static T Read<T>(string json) =>
        JsonSerializer.Deserialize<T>(json, Options) ?? throw new JsonException("The file says nothing.");

    private sealed class ColourConverter : JsonConverter<Colour>
    {
        public override Colour Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Colour.TryParse(reader.GetString(), out var colour)
                ? colour
                : throw new JsonException($"'{reader.GetString()}' is not a colour.");

        public override void Write(Utf8JsonWriter writer, Colour value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value.ToString());
    }
}
