namespace Hexbond.Engine.Graphics;

/// <summary>
/// How a mesh is drawn: a shader and its uniforms, by name. A change to a shared material shows on all its meshes;
/// <see cref="Copy"/> gives one of your own.
/// </summary>
public sealed class Material
{
    private readonly Dictionary<string, Color> _colors;
    private readonly Dictionary<string, float> _floats;

    public Material(string shader = "Toy", Blend blend = Blend.Opaque)
        : this(shader, blend, new() { ["Tint"] = Color.White, ["Flash"] = Color.Clear }, new() { ["Dissolve"] = 0 })
    {
    }

    private Material(string shader, Blend blend, Dictionary<string, Color> colors, Dictionary<string, float> floats) =>
        (Shader, Blend, _colors, _floats) = (shader, blend, colors, floats);

    public string Shader { get; }
    public Blend Blend { get; }

    /// <summary>Whether the mesh gets an outline.</summary>
    public bool HasOutline { get; init; } = true;

    public IReadOnlyDictionary<string, Color> Colors => _colors;
    public IReadOnlyDictionary<string, float> Floats => _floats;

    public Color GetColor(string name) => _colors[name];

    public float GetFloat(string name) => _floats[name];

    public void Set(string name, Color color) => _colors[name] = color;

    public void Set(string name, float value) => _floats[name] = value;

    public Material Copy() => new(Shader, Blend, new(_colors), new(_floats)) { HasOutline = HasOutline };
}

/// <summary>The blend mode of a material.</summary>
public enum Blend
{
    Opaque,
    Alpha,
    Additive,
}
