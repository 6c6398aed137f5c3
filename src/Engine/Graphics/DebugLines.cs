using System.Numerics;
using Hexbond.Engine.Graphics2D;

namespace Hexbond.Engine.Graphics;

/// <summary>
/// Lines for debugging, such as the reach of a blow. They lie over the scene and under the UI, and last one frame.
/// </summary>
public sealed class DebugLines
{
    private const float HalfWidth = 1;

    private readonly List<DebugLine> _lines = [];

    public IReadOnlyList<DebugLine> All => _lines;

    public void Add(Vector3 from, Vector3 to, Color color) => _lines.Add(new DebugLine(from, to, color));

    internal void Clear() => _lines.Clear();

    internal void Draw(Camera camera, DrawList list)
    {
        foreach (var line in _lines)
        {
            if (camera.WorldToScreen(line.From) is not { } from || camera.WorldToScreen(line.To) is not { } to
                || from == to)
                continue;
            var direction = Vector2.Normalize(to - from) * HalfWidth;
            var normal = new Vector2(-direction.Y, direction.X);
            var tint = DrawVertex.Pack(line.Color);
            list.Quad(
                null, VertexAt(from + normal), VertexAt(to + normal), VertexAt(to - normal), VertexAt(from - normal));

            DrawVertex VertexAt(Vector2 position) => new(position, Vector2.Zero, tint);
        }
    }
}

public readonly record struct DebugLine(Vector3 From, Vector3 To, Color Color);
