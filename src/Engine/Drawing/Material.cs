namespace Hexbond.Engine.Drawing;

/// <summary>
/// How a mesh is drawn: a shader by name, and its colours and numbers by name. Whoever changes a shared material changes
/// all who wear it; <see cref="Copy"/> gives one of your own.
/// </summary>
public sealed class Material
{
    private readonly Dictionary<string, Colour> _colours;
    private readonly Dictionary<string, float> _numbers;

    public Material(string shader = "Toy", Blend blend = Blend.Solid)
        : this(shader, blend, new() { ["Tint"] = Colour.White, ["Flash"] = Colour.Clear }, new() { ["Dissolve"] = 0 })
    {
    }

    private Material(string shader, Blend blend, Dictionary<string, Colour> colours, Dictionary<string, float> numbers) =>
        (Shader, Blend, _colours, _numbers) = (shader, blend, colours, numbers);

    public string Shader { get; }
    public Blend Blend { get; }

    /// <summary>Whether an ink line runs round the mesh.</summary>
    public bool Inked { get; init; } = true;

    public IReadOnlyDictionary<string, Colour> Colours => _colours;
    public IReadOnlyDictionary<string, float> Numbers => _numbers;

    public Colour GetColour(string name) => _colours[name];

    public float GetNumber(string name) => _numbers[name];

    public void Set(string name, Colour colour) => _colours[name] = colour;

    public void Set(string name, float number) => _numbers[name] = number;

    public Material Copy() => new(Shader, Blend, new(_colours), new(_numbers)) { Inked = Inked };
}
