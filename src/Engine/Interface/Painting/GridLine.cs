namespace Hexbond.Engine.Interface.Painting;

/// <summary>One upright or level line of a stretched sprite: where it runs, and which part of the picture it shows.</summary>
internal readonly record struct GridLine(float Place, float Part)
{
    /// <summary>The line at a place between two others.</summary>
    public static GridLine Between(GridLine a, GridLine b, float place) =>
        new(place, float.Lerp(a.Part, b.Part, (place - a.Place) / (b.Place - a.Place)));

    /// <summary>Moves all lines that lie beyond a place back to it.</summary>
    public static void CutBeyond(Span<GridLine> lines, float place)
    {
        float way = MathF.Sign(lines[^1].Place - lines[0].Place);
        for (var i = lines.Length - 1; i >= 0 && (lines[i].Place - place) * way > 0; i--)
        {
            // The part of lines that end where they begin doesn't matter: nothing is drawn between them.
            var crosses = i > 0 && (lines[i - 1].Place - place) * way < 0;
            lines[i] = crosses ? Between(lines[i - 1], lines[i], place) : lines[i] with { Place = place };
        }
    }
}
