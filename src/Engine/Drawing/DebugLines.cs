using System.Numerics;
using Hexbond.Engine.Drawing.Flat;

namespace Hexbond.Engine.Drawing;

/// <summary>
/// Shows whoever builds the game what can't be seen, such as the reach of a blow. Lines lie over the scene and under the
/// interface, and last one frame.
/// </summary>
public sealed class DebugLines
{
    private const float HalfWidth = 1;

    private readonly List<DebugLine> _lines = [];

    public IReadOnlyList<DebugLine> All => _lines;

    public void Add(Vector3 from, Vector3 to, Colour colour) => _lines.Add(new DebugLine(from, to, colour));

    internal void Clear() => _lines.Clear();

    internal void Draw(Camera camera, DrawList list)
    {
        foreach (var line in _lines)
        {
            if (camera.WorldToScreen(line.From) is not { } from || camera.WorldToScreen(line.To) is not { } to || from == to)
                continue;
            var way = Vector2.Normalize(to - from) * HalfWidth;
            var aside = new Vector2(-way.Y, way.X);
            var tint = DrawVertex.Pack(line.Colour);
            list.Quad(null, Corner(from + aside), Corner(to + aside), Corner(to - aside), Corner(from - aside));

            DrawVertex Corner(Vector2 place) => new(place, Vector2.Zero, tint);
        }
    }
}
