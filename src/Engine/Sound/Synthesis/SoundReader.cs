using System.Xml.Linq;
using Hexbond.Engine.Markup;

namespace Hexbond.Engine.Sound.Synthesis;

/// <summary>Reads a sheet of sounds.</summary>
internal static class SoundReader
{
    public static SoundSheet Read(XElement sheet)
    {
        var sounds = new Dictionary<string, SoundRecipe>();
        foreach (XElement element in sheet.Elements())
        {
            var attributes = new Attributes(element);
            string name = attributes.Text("name") ?? throw new MarkupException(element, "A sound needs a name.");
            if (!sounds.TryAdd(name, ReadSound(element, attributes, sounds)))
                throw new MarkupException(element, $"There are two sounds '{name}'.");
            attributes.RefuseOthers();
        }
        return new SoundSheet(sounds);
    }

    private static SoundRecipe ReadSound(XElement element, Attributes attributes, Dictionary<string, SoundRecipe> above)
    {
        List<Layer> layers = [];
        SoundChange? change = null;
        foreach (XElement child in element.Elements())
        {
            var own = new Attributes(child);
            if (child.Name.LocalName == "change")
                change = ReadChange(child, own, above);
            else
                layers.Add(ReadLayer(child, own));
            own.RefuseOthers();
        }
        if (layers.Count == 0)
            throw new MarkupException(element, "A sound needs something that sounds.");
        return new SoundRecipe(layers, attributes.Get("takes", 1))
        {
            Volume = attributes.Get("volume", 1f),
            Note = new Note(ReadPitch(element, attributes), attributes.Get("seconds", 0.3f)),
            Room = attributes.Get("room", 0f),
            Loop = attributes.Get("loop", 0f),
            Change = change,
        };
    }

    private static SoundChange ReadChange(XElement element, Attributes attributes, Dictionary<string, SoundRecipe> above)
        => new(attributes.Text("parameter") ?? throw new MarkupException(element, "Which parameter?"),
            attributes.Get("value", 1f),
            above.GetValueOrDefault(attributes.Text("to") ?? "")
                ?? throw new MarkupException(element, "A change leads to a sound further above."));

    private static float ReadPitch(XElement element, Attributes attributes)
    {
        try
        {
            return NoteName.ToPitch(attributes.Text("note") ?? "A4");
        }
        catch (FormatException exception)
        {
            throw new MarkupException(element, exception.Message, exception);
        }
    }

    private static Layer ReadLayer(XElement element, Attributes attributes) => new(ReadGenerator(element, attributes))
    {
        Envelope = new Envelope(attributes.Get("attack", 0.002f), attributes.Get("decay", 0.2f),
            attributes.Get("sustain", 0f), attributes.Get("release", 0.05f)),
        At = attributes.Get("at", 0f),
        Volume = attributes.Get("volume", 1f),
        Pan = attributes.Get("pan", 0f),
        Width = attributes.Get("width", 0f),
        Pitch = ReadSweep(attributes, "pitch") ?? new Sweep(1),
        Below = ReadSweep(attributes, "below"),
        Above = ReadSweep(attributes, "above"),
        Peak = attributes.Get("peak", 0.7f),
        Glide = attributes.Get("glide", 0f),
        Drive = attributes.Get("drive", 0f),
        Times = attributes.Get("times", 1),
        Every = attributes.Get("every", 0.1f),
        Stray = attributes.Get("stray", 0f),
    };

    private static Sweep? ReadSweep(Attributes attributes, string name)
        => attributes.GetAll<float>(name) is { Length: > 0 } points ? new Sweep(points) : null;

    private static IGenerator ReadGenerator(XElement element, Attributes attributes) => element.Name.LocalName switch
    {
        "tone" => new Tone
        {
            Wave = attributes.Get("wave", Waveform.Sine),
            VibratoSpeed = attributes.Get("vibratoSpeed", 5f),
            VibratoDepth = attributes.Get("vibrato", 0f),
        },
        "noise" => new Noise { Grains = attributes.Get("grains", 0f) },
        "string" => new PluckedString { Softness = attributes.Get("softness", 0.5f) },
        "ring" => new Ring
        {
            Body = Body.All.GetValueOrDefault(attributes.Text("of") ?? "")
                ?? throw new MarkupException(element, $"What rings? One of {string.Join(", ", Body.All.Keys)}."),
        },
        _ => throw new MarkupException(element, $"A sound has no <{element.Name}>."),
    };
}
