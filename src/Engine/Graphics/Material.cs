using System.Numerics;

namespace Hexbond.Engine.Graphics;

/// <summary>
/// How a mesh is drawn: a shader and its uniforms, by name. A change to a shared material shows on all its meshes;
/// <see cref="Copy"/> gives one of your own.
/// </summary>
public sealed class Material(string shader = "Toy", Blend blend = Blend.Opaque)
{
    private Dictionary<string, Color> _colors =
        new() { ["Tint"] = Color.White, ["Glow"] = Color.Clear, ["Flash"] = Color.Clear };
    private Dictionary<string, float> _floats = new() { ["Dissolve"] = 0 };
    private Dictionary<string, Vector4> _vectors = [];

    public string Shader => shader;
    public Blend Blend => blend;

    /// <summary>Whether the mesh gets an outline.</summary>
    public bool HasOutline { get; init; } = true;

    public IReadOnlyDictionary<string, Color> Colors => _colors;
    public IReadOnlyDictionary<string, float> Floats => _floats;
    public IReadOnlyDictionary<string, Vector4> Vectors => _vectors;

    public Color GetColor(string name) => _colors[name];

    public float GetFloat(string name) => _floats[name];

    public void Set(string name, Color color) => _colors[name] = color;

    public void Set(string name, float value) => _floats[name] = value;

    public void Set(string name, Vector4 vector) => _vectors[name] = vector;

    public Material Copy() => new(Shader, Blend)
    {
        HasOutline = HasOutline,
        _colors = new(_colors),
        _floats = new(_floats),
        _vectors = new(_vectors),
    };
}

/// <summary>The blend mode of a material.</summary>
public enum Blend
{
    Opaque,
    Alpha,
    Additive,
}
