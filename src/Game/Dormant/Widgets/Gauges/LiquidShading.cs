using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Rendering;

namespace Hexbond.Game.Dormant.Widgets.Gauges;

/// <summary>
/// The look of a liquid at one moment. It works in the bar's own space: u runs from 0 to 1 in the direction of filling,
/// and v across it.
/// </summary>
internal readonly struct LiquidShading
{
    private const float ShineWidth = 0.12f;

    private readonly Material _material;
    private readonly float _time;
    private readonly Rect _rect;
    private readonly Matrix3x2 _turn;
    private readonly Vector2 _noiseScale;
    private readonly Color _color;
    private readonly float _flash;
    private readonly float _dissolve;
    private readonly float _intensity;
    private readonly float _shades;

    public LiquidShading(Material material, float time, Rect rect)
    {
        (_material, _time, _rect) = (material, time, rect);
        _turn = Matrix3x2.CreateRotation(float.DegreesToRadians(Read("_Rotation")), new Vector2(0.5f));
        PixelSize = Oriented(material.Vectors.GetValueOrDefault("_PixelSize", rect.Size.AsVector4()));
        _noiseScale = Oriented(material.Vectors.GetValueOrDefault("_Ratio", Vector4.One)) * Read("_InsideNoiseScale");
        (_flash, _dissolve) = (Read("_DissolveTransition"), Read("_DissolveAmount"));
        (_intensity, _shades) = (Read("_InsideNoiseIntensity"), Math.Max(1, Read("_InsideNoiseRoundFactor")));
        _color = material.Colors.GetValueOrDefault("_Color", Color.White);
    }

    /// <summary>Along u and v.</summary>
    public Vector2 PixelSize { get; }

    /// <summary>Fills a line along u: the liquid up to its surface, and in the last two points the rest.</summary>
    public void ShadeLine(float v, Span<ColoredPoint> line)
    {
        var reach = Read("_Spherize") > 0 ? MathF.Sqrt(Math.Max(0, v * (1 - v))) : 0.5f;
        var (start, end) = (0.5f - reach, 0.5f + reach);
        var surface = Surface(v);
        var filled = Math.Clamp(surface, start, end);
        var shine = 0.3f + 0.6f * Math.Min(1, Read("_MovingAmount"));
        for (var i = 0; i < line.Length - 2; i++)
        {
            var u = float.Lerp(start, filled, i / (line.Length - 3f));
            line[i] = At(u, v, Shade(u, v, shine * Math.Max(0, 1 - (surface - u) / ShineWidth)));
        }

        var background = _material.Colors.GetValueOrDefault("_BackgroundColor");
        (line[^2], line[^1]) = (At(filled, v, background), At(end, v, background));
    }

    /// <summary>From -1 to 1.</summary>
    private static float Noise(Vector2 at, float time) =>
        MathF.Sin(at.X + 1.3f * time + 1.5f * MathF.Sin(0.8f * at.Y - time)) * MathF.Cos(0.9f * at.Y + 0.7f * time);

    /// <summary>An empty and a full bar lie still, and one that dissolves looks full to the end.</summary>
    private float Surface(float v)
    {
        var amount = _flash > 0 ? 1 : Math.Clamp(Read("_Amount"), 0, 1);
        var wave = MathF.Sin(v * Read("_BorderNoiseScale") * 2 + _time * 4) + MathF.Sin(v * 4 - _time * 2.3f) / 2;
        var height = Read("_BorderDistortionAmount") * Math.Min(1, 4 * PixelSize.Y / PixelSize.X);
        return amount + wave * height * amount * (1 - amount);
    }

    private Color Shade(float u, float v, float shine)
    {
        var noise = Noise(new Vector2(u, v) * _noiseScale, _time);
        var color = _color * (1 + MathF.Round(noise * _shades) / _shades * _intensity);
        color = Color.Lerp(color, Color.White, Math.Max(shine, _flash * 0.85f));
        var left = Math.Clamp((noise + 1) * 2 + 1 - _dissolve * 5, 0, 1);
        return Color.Lerp(_material.Colors.GetValueOrDefault("_BackgroundColor"), color, left);
    }

    private ColoredPoint At(float u, float v, Color color) =>
        new(_rect.At(Vector2.Transform(new Vector2(u, v), _turn)), color);

    private Vector2 Oriented(Vector4 size) => Vector2.Abs(Vector2.TransformNormal(size.AsVector2(), _turn));

    private float Read(string name) => _material.Floats.GetValueOrDefault(name);
}
