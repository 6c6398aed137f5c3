using System.Text.Json;
using System.Text.Json.Serialization;
using Hexbond.Engine.Drawing;

namespace Hexbond.Game.Presentation.Figures;

/// <summary>Reads a look from JSON: colours are "#RRGGBB", a field that is unknown is a fault.</summary>
public static class LookReader
{
    private static readonly JsonSerializerOptions Options = new()
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter(), new ColourConverter() },
    };

    public static FigureLook Read(string json)
        => JsonSerializer.Deserialize<FigureLook>(json, Options) ?? throw new JsonException("The look is empty.");

    private sealed class ColourConverter : JsonConverter<Colour>
    {
        public override Colour Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
            => Colour.TryParse(reader.GetString(), out Colour colour)
                ? colour
                : throw new JsonException($"'{reader.GetString()}' is not a colour.");

        public override void Write(Utf8JsonWriter writer, Colour value, JsonSerializerOptions options)
            => writer.WriteStringValue(value.ToString());
    }
}
