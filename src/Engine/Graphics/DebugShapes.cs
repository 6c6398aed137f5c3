using System.Numerics;

namespace Hexbond.Engine.Graphics;

/// <summary>Wireframes of <see cref="DebugLines"/> that last one frame.</summary>
public static class DebugShapes
{
    /// <summary>In radians.</summary>
    private const float CircleStep = 0.1f;

    private const int ArcSegments = 25;

    /// <summary>The twelve edges of a box. Each bit of a corner's index stands for one axis.</summary>
    public static void AddBox(this DebugLines lines, ReadOnlySpan<Vector3> corners, Color color)
    {
        for (var corner = 0; corner < 8; corner++)
        {
            for (var axis = 1; axis < 8; axis *= 2)
            {
                if ((corner & axis) == 0)
                    lines.Add(corners[corner], corners[corner | axis], color);
            }
        }
    }

    /// <summary>A box along the axes of the world.</summary>
    public static void AddBox(this DebugLines lines, Vector3 center, Vector3 size, Color color)
    {
        Span<Vector3> corners = stackalloc Vector3[8];
        for (var i = 0; i < corners.Length; i++)
            corners[i] = center + CornerSigns(i) * size / 2;
        lines.AddBox(corners, color);
    }

    /// <summary>The side of the center on which a box's corner lies: 1 or -1 for each axis.</summary>
    public static Vector3 CornerSigns(int corner) => new(1 - (corner & 1) * 2, 1 - (corner & 2), 1 - (corner & 4) / 2);

    /// <summary>A horizontal circle.</summary>
    public static void AddCircle(this DebugLines lines, Vector3 center, float radius, Color color) =>
        lines.AddCircle(Matrix4x4.CreateTranslation(center), radius, color);

    /// <summary>A circle round the origin of a local space, in its x-z plane.</summary>
    public static void AddCircle(this DebugLines lines, Matrix4x4 toWorld, float radius, Color color)
    {
        for (var i = 0; i * CircleStep < MathF.Tau; i++)
            lines.Add(At(i * CircleStep), At(MathF.Min((i + 1) * CircleStep, MathF.Tau)), color);

        Vector3 At(float angle) =>
            Vector3.Transform(new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * radius, toWorld);
    }

    /// <summary>An upright capsule, whose height does not count its round ends.</summary>
    public static void AddCapsule(this DebugLines lines, Vector3 center, float radius, float height, Color color)
    {
        var toCap = Vector3.UnitY * MathF.Max(0, height / 2);
        lines.AddCircle(center + toCap, radius, color);
        lines.AddCircle(center - toCap, radius, color);
        foreach (var side in (ReadOnlySpan<Vector3>)[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
        {
            lines.Add(center + toCap + side * radius, center - toCap + side * radius, color);
            lines.AddQuarterArc(center + toCap, side * radius, Vector3.UnitY * radius, color);
            lines.AddQuarterArc(center - toCap, side * radius, -Vector3.UnitY * radius, color);
        }
    }

    /// <summary>Joins every two points that differ: all edges of their convex hull, and its diagonals too.</summary>
    public static void AddAllPairs(this DebugLines lines, ReadOnlySpan<Vector3> points, Color color)
    {
        for (var i = 0; i < points.Length; i++)
        {
            foreach (var other in points[..i])
            {
                if (other != points[i])
                    lines.Add(points[i], other, color);
            }
        }
    }

    private static void AddQuarterArc(this DebugLines lines, Vector3 center, Vector3 from, Vector3 to, Color color)
    {
        for (var i = 0; i < ArcSegments; i++)
            lines.Add(At(i), At(i + 1), color);

        Vector3 At(int step)
        {
            var (sin, cos) = MathF.SinCos(step * MathF.PI / 2 / ArcSegments);
            return center + from * cos + to * sin;
        }
    }
}
