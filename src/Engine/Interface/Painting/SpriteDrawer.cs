/*
 * Turns a sprite and a rectangle into textured quads in the window. A sprite that has a picture
 * uses it whole; others are painted at the pixel size they need and kept by sprite and size. Draw
 * sets out lines across and down, two each way or four with borders, and DrawGrid, DrawPartly or
 * DrawClock makes quads of them. The painter's ToWindow, IsUpright and Detail must be set for the
 * graphic before any drawing.
 */
using System.Numerics;
using Hexbond.Engine.Drawing.Flat;
using Hexbond.Engine.Drawing.Flat.Sprites;
using Hexbond.Engine.Interface.Controls;
using SkiaSharp;

namespace Hexbond.Engine.Interface.Painting;

/// <summary>Draws sprites as grids of quads, so that borders keep their shape, and paints them when they are new.</summary>
internal sealed class SpriteDrawer(Painter painter, PaintedPages pages)
{
    private readonly Dictionary<(Sprite, SKSizeI), PaintedPart> _painted = [];

    /// <summary>
    /// Goes together with clearing the pages, because the kept parts refer to places on them.
    /// </summary>
    public void Forget() => _painted.Clear();

    public void Draw(Sprite sprite, Rect at, uint tint, FillWay fill, float amount)
    {
        // Put as a negation so that a size of NaN is turned away too, not just zero and less.
        if (!(at.Size.X > 0 && at.Size.Y > 0))
            return;
        var sliced = sprite.Border != default;
        // A sprite with borders is painted unstretched, whatever the rectangle; others are painted
        // at their stretched size. For a sprite of 100 by 50 with a bleed of 2 in a rectangle of
        // 200 by 50, the bleed becomes 4 by 2 and the whole 208 by 54.
        var stretch = sliced ? Vector2.One : at.Size / sprite.Size;
        var bleed = stretch * sprite.Bleed;
        var whole = stretch * sprite.Size + 2 * bleed;
        var part = sprite.Picture is { } picture
            ? new PaintedPart(picture, default, Vector2.Zero, Vector2.One)
            : GetPainted(sprite, whole * painter.Detail);

        var border = sprite.Border;
        Span<GridLine> columns = stackalloc GridLine[sliced ? 4 : 2];
        Span<GridLine> rows = stackalloc GridLine[sliced ? 4 : 2];
        var toWindow = painter.ToWindow;
        SetLines(columns, at.Min.X - bleed.X, at.Max.X + bleed.X, part.From.X, part.To.X, toWindow.M11, toWindow.M31);
        // Rows run from the upper edge down, against the y axis, to match the picture's parts.
        SetLines(rows, at.Max.Y + bleed.Y, at.Min.Y - bleed.Y, part.From.Y, part.To.Y, toWindow.M22, toWindow.M32);
        if (sliced)
        {
            KeepBorders(columns, bleed.X + border.Left, bleed.X + border.Right, whole.X, part.Bounds.Width);
            KeepBorders(rows, bleed.Y + border.Top, bleed.Y + border.Bottom, whole.Y, part.Bounds.Height);
        }

        if (amount >= 1)
            DrawGrid(part.Page!, columns, rows, tint);
        else if (fill == FillWay.Clockwise)
            DrawClock(part.Page!, columns, rows, tint, amount);
        else
            DrawPartly(part.Page!, columns, rows, tint, at, fill, amount);
    }

    public void DrawSpot(Sprite sprite, Vector2 middle, float size, float angle, uint tint)
    {
        // Painted once at its own size: many small ones of all sizes fly about.
        var part = GetPainted(sprite, sprite.Size * painter.Detail);
        // The sine comes first, hence y before x. Both half axes use the same size, so a spot is
        // square whatever the sprite's proportions.
        var (y, x) = MathF.SinCos(angle);
        Vector2 across = new Vector2(x, y) * size / 2, up = new Vector2(-y, x) * size / 2;
        painter.Quad(
            part.Page,
            Corner(up - across, part.From), Corner(up + across, new Vector2(part.To.X, part.From.Y)),
            Corner(across - up, part.To), Corner(-across - up, new Vector2(part.From.X, part.To.Y)));

        DrawVertex Corner(Vector2 off, Vector2 at) => new(Vector2.Transform(middle + off, painter.ToWindow), at, tint);
    }

    private PaintedPart GetPainted(Sprite sprite, Vector2 pixels)
    {
        // Rounding lets nearly equal sizes share one painting, such as 99.6 and 100.3, and at
        // least one pixel remains each way.
        var size = new SKSizeI(Math.Max(1, (int)MathF.Round(pixels.X)), Math.Max(1, (int)MathF.Round(pixels.Y)));
        if (sprite == Sprite.Plain)
            size = new SKSizeI(3, 3);
        return _painted.TryGetValue((sprite, size), out var part) ? part : _painted[(sprite, size)] = Paint(sprite, size);
    }

    private PaintedPart Paint(Sprite sprite, SKSizeI size)
    {
        var part = pages.Paint(new SKRectI(0, 0, size.Width, size.Height), canvas =>
        {
            // The bleed is part of the painted area: 104 units on 208 pixels give a scale of 2,
            // and a bleed of 2 puts the sprite's origin at pixel 4.
            var whole = sprite.Size + new Vector2(2 * sprite.Bleed);
            canvas.Scale(size.Width / whole.X, size.Height / whole.Y);
            canvas.Translate(sprite.Bleed, sprite.Bleed);
            sprite.Paint!(canvas);
        });
        if (sprite != Sprite.Plain)
            return part;
        // Stretched over any area, so only the middle of its pixels may show.
        var middle = (part.From + part.To) / 2;
        return part with { From = middle, To = middle };
    }

    /// <summary>The two outer lines, on whole pixels of the window where that is possible.</summary>
    private void SetLines(Span<GridLine> lines, float first, float last, float firstPart, float lastPart, float scale, float shift)
    {
        // Rounds in window pixels and goes back to the graphic's space: 10.1 with scale 2 and
        // shift 0.5 is 20.7, rounds to 21 and returns as 10.25.
        if (painter.IsUpright && scale != 0)
        {
            first = (MathF.Round(first * scale + shift) - shift) / scale;
            last = (MathF.Round(last * scale + shift) - shift) / scale;
        }

        lines[0] = new GridLine(first, firstPart);
        lines[^1] = new GridLine(last, lastPart);
    }

    /// <summary>The two inner lines, so far inside that the borders are as large as they were painted.</summary>
    private void KeepBorders(Span<GridLine> lines, float first, float last, float whole, float paintedPixels)
    {
        // Negative for rows, which run downwards; the sign in shrink makes the inner lines step
        // the same way.
        var room = lines[^1].Place - lines[0].Place;
        var unit = paintedPixels / (whole * painter.Detail);
        // Borders that don't fit are squeezed together: 20 and 20 in a room of 30 shrink by 0.75
        // to 15 each, and nothing is left between them. Their parts of the picture stay as they
        // were.
        var shrink = Math.Min(unit, Math.Abs(room) / (first + last)) * MathF.Sign(room);
        var parts = lines[^1].Part - lines[0].Part;
        lines[1] = new GridLine(lines[0].Place + first * shrink, lines[0].Part + parts * first / whole);
        lines[2] = new GridLine(lines[^1].Place - last * shrink, lines[^1].Part - parts * last / whole);
    }

    private void DrawGrid(Picture picture, ReadOnlySpan<GridLine> columns, ReadOnlySpan<GridLine> rows, uint tint)
    {
        for (var y = 1; y < rows.Length; y++)
        {
            for (var x = 1; x < columns.Length; x++)
            {
                // Squeezed middles and cut off ends leave cells without area, which are skipped.
                if (columns[x].Place == columns[x - 1].Place || rows[y].Place == rows[y - 1].Place)
                    continue;
                painter.Quad(
                    picture, Corner(columns[x - 1], rows[y - 1], tint), Corner(columns[x], rows[y - 1], tint),
                    Corner(columns[x], rows[y], tint), Corner(columns[x - 1], rows[y], tint));
            }
        }
    }

    private void DrawPartly(
        Picture picture, Span<GridLine> columns, Span<GridLine> rows, uint tint, Rect at, FillWay fill, float amount)
    {
        var across = fill is FillWay.LeftToRight or FillWay.RightToLeft;
        // The same memory as columns or rows, so the cut below also shows in what DrawGrid gets.
        var lines = across ? columns : rows;
        var backwards = fill is FillWay.RightToLeft or FillWay.BottomToTop;
        // CutBeyond shortens the far end of the span, so the side that stays must come first. From
        // right to left with 0.25 of a rectangle from 0 to 100, the lines run from 100 to 0 and
        // are cut at 75. Turning them back afterwards keeps the order of the corners.
        if (backwards)
            lines.Reverse();
        var end = at.At(new Vector2(
            fill == FillWay.LeftToRight ? amount : 1 - amount, fill == FillWay.BottomToTop ? amount : 1 - amount));
        GridLine.CutBeyond(lines, across ? end.X : end.Y);
        if (backwards)
            lines.Reverse();
        DrawGrid(picture, columns, rows, tint);
    }

    /// <summary>A fan of triangles from the middle, from the top onwards through the corners.</summary>
    private void DrawClock(Picture picture, ReadOnlySpan<GridLine> columns, ReadOnlySpan<GridLine> rows, uint tint, float amount)
    {
        // Takes the outer lines alone, so a sprite with borders is stretched as a whole here.
        GridLine left = columns[0], right = columns[^1], top = rows[0], bottom = rows[^1];
        var middle = OnRim(0, 0);
        var from = OnRim(0, 1);
        // The shares of a turn at which the hand meets the four corners, then the top again. A
        // piece has to end at each corner it passes, or its straight edge would cut that corner
        // off. An amount of 0.5 makes pieces to 0.125, 0.375 and 0.5.
        ReadOnlySpan<float> corners = [0.125f, 0.375f, 0.625f, 0.875f, 1];
        foreach (var corner in corners)
        {
            var share = Math.Min(corner, amount);
            // Sine as x and cosine as y start at the top and turn clockwise: a share of 0.25
            // points right.
            var (x, y) = MathF.SinCos(share * MathF.Tau);
            // Pushes the point from the circle out to the square: at 0.125 both are about 0.707,
            // and the reach of 1.414 makes them 1 and 1.
            var reach = 1 / Math.Max(Math.Abs(x), Math.Abs(y));
            var to = OnRim(x * reach, y * reach);
            // The last corner is given twice, which makes the quad a triangle.
            painter.Quad(picture, middle, from, to, to);
            from = to;
            if (corner >= amount)
                break;
        }

        DrawVertex OnRim(float x, float y) => Corner(
            GridLine.Between(left, right, float.Lerp(left.Place, right.Place, (x + 1) / 2)),
            GridLine.Between(bottom, top, float.Lerp(bottom.Place, top.Place, (y + 1) / 2)), tint);
    }

    private DrawVertex Corner(GridLine column, GridLine row, uint tint) => new(
        Vector2.Transform(new Vector2(column.Place, row.Place), painter.ToWindow), new Vector2(column.Part, row.Part), tint);
}
