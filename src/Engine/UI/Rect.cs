using System.Numerics;

namespace Hexbond.Engine.UI;

/// <summary>An axis-aligned rectangle in a control's local space: design pixels, y up, the pivot at (0, 0).</summary>
public readonly record struct Rect(Vector2 Min, Vector2 Max)
{
    public Vector2 Size => Max - Min;
    public Vector2 Center => (Min + Max) / 2;

    public static Rect FromSize(Vector2 min, Vector2 size) => new(min, min + size);

    /// <summary>The point at normalized coordinates, from the lower left corner.</summary>
    public Vector2 At(Vector2 normalized) => Min + Size * normalized;

    public bool Contains(Vector2 point) =>
        point.X >= Min.X && point.Y >= Min.Y && point.X < Max.X && point.Y < Max.Y;

    public Rect Move(Vector2 way) => new(Min + way, Max + way);

    public Rect Grow(float by) => new(Min - new Vector2(by), Max + new Vector2(by));

    /// <summary>The bounding rectangle of some points.</summary>
    public static Rect Around(ReadOnlySpan<Vector2> points)
    {
        var around = new Rect(points[0], points[0]);
        foreach (var point in points)
            around = new Rect(Vector2.Min(around.Min, point), Vector2.Max(around.Max, point));
        return around;
    }
}
