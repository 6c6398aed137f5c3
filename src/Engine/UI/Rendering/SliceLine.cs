namespace Hexbond.Engine.UI.Rendering;

/// <summary>One upright or level line of a stretched sprite: where it runs, and which part of the picture it shows.</summary>
internal readonly record struct SliceLine(float Position, float Uv)
{
    /// <summary>The line at a place between two others.</summary>
    public static SliceLine Between(SliceLine a, SliceLine b, float position) =>
        new(position, float.Lerp(a.Uv, b.Uv, (position - a.Position) / (b.Position - a.Position)));

    /// <summary>Moves all lines that lie beyond a place back to it.</summary>
    public static void CutBeyond(Span<SliceLine> lines, float position)
    {
        float direction = MathF.Sign(lines[^1].Position - lines[0].Position);
        for (var i = lines.Length - 1; i >= 0 && (lines[i].Position - position) * direction > 0; i--)
        {
            // The part of lines that end where they begin doesn't matter: nothing is drawn between them.
            var crosses = i > 0 && (lines[i - 1].Position - position) * direction < 0;
            lines[i] = crosses ? Between(lines[i - 1], lines[i], position) : lines[i] with { Position = position };
        }
    }
}
