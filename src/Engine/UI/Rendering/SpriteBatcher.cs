using System.Numerics;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.UI.Controls;
using SkiaSharp;

namespace Hexbond.Engine.UI.Rendering;

/// <summary>Draws sprites as nine-slice grids of quads, and rasterizes them into the atlas on first use.</summary>
internal sealed class SpriteBatcher(UIRenderer renderer, TextureAtlas atlas)
{
    private readonly Dictionary<(Sprite, SKSizeI), AtlasRegion> _regions = [];

    public void Clear() => _regions.Clear();

    public void Draw(Sprite sprite, Rect at, uint tint, FillDirection fill, float amount)
    {
        if (!(at.Size.X > 0 && at.Size.Y > 0))
            return;
        var sliced = sprite.Border != default;
        var stretch = sliced ? Vector2.One : at.Size / sprite.Size;
        var bleed = stretch * sprite.Bleed;
        var whole = stretch * sprite.Size + 2 * bleed;
        var region = sprite.Region ?? GetRegion(sprite, whole * renderer.RasterScale);

        var border = sprite.Border;
        Span<SliceLine> columns = stackalloc SliceLine[sliced ? 4 : 2];
        Span<SliceLine> rows = stackalloc SliceLine[sliced ? 4 : 2];
        var toWindow = renderer.ToWindow;
        SetLines(
            columns, at.Min.X - bleed.X, at.Max.X + bleed.X,
            region.UvMin.X, region.UvMax.X, toWindow.M11, toWindow.M31);
        SetLines(
            rows, at.Max.Y + bleed.Y, at.Min.Y - bleed.Y, region.UvMin.Y, region.UvMax.Y, toWindow.M22, toWindow.M32);
        if (sliced)
        {
            KeepBorders(columns, bleed.X + border.Left, bleed.X + border.Right, whole.X, region.Bounds.Width);
            KeepBorders(rows, bleed.Y + border.Top, bleed.Y + border.Bottom, whole.Y, region.Bounds.Height);
        }

        if (amount >= 1)
            DrawGrid(region.Page!, columns, rows, tint);
        else if (fill == FillDirection.Clockwise)
            DrawRadial(region.Page!, columns, rows, tint, amount);
        else
            DrawPartly(region.Page!, columns, rows, tint, at, fill, amount);
    }

    public void DrawParticle(Sprite sprite, Vector2 middle, float size, float angle, uint tint)
    {
        // Painted once at its own size: many small ones of all sizes fly about.
        var region = GetRegion(sprite, sprite.Size * renderer.RasterScale);
        var (y, x) = MathF.SinCos(angle);
        Vector2 across = new Vector2(x, y) * size / 2, up = new Vector2(-y, x) * size / 2;
        renderer.Quad(
            region.Page,
            VertexAt(up - across, region.UvMin), VertexAt(up + across, new Vector2(region.UvMax.X, region.UvMin.Y)),
            VertexAt(across - up, region.UvMax), VertexAt(-across - up, new Vector2(region.UvMin.X, region.UvMax.Y)));

        DrawVertex VertexAt(Vector2 off, Vector2 at) =>
            new(Vector2.Transform(middle + off, renderer.ToWindow), at, tint);
    }

    private AtlasRegion GetRegion(Sprite sprite, Vector2 pixels)
    {
        var size = new SKSizeI(Math.Max(1, (int)MathF.Round(pixels.X)), Math.Max(1, (int)MathF.Round(pixels.Y)));
        if (sprite == Sprite.Plain)
            size = new SKSizeI(3, 3);
        return _regions.TryGetValue((sprite, size), out var region)
            ? region
            : _regions[(sprite, size)] = Rasterize(sprite, size);
    }

    private AtlasRegion Rasterize(Sprite sprite, SKSizeI size)
    {
        var region = atlas.Add(new SKRectI(0, 0, size.Width, size.Height), canvas =>
        {
            var whole = sprite.Size + new Vector2(2 * sprite.Bleed);
            canvas.Scale(size.Width / whole.X, size.Height / whole.Y);
            canvas.Translate(sprite.Bleed, sprite.Bleed);
            sprite.Paint!(canvas);
        });
        if (sprite != Sprite.Plain)
            return region;
        // Stretched over any area, so only the middle of its pixels may show.
        var middle = (region.UvMin + region.UvMax) / 2;
        return region with { UvMin = middle, UvMax = middle };
    }

    /// <summary>The two outer lines, on whole pixels of the window where that is possible.</summary>
    private void SetLines(
        Span<SliceLine> lines, float first, float last, float firstUv, float lastUv, float scale, float shift)
    {
        if (renderer.IsAxisAligned && scale != 0)
        {
            first = (MathF.Round(first * scale + shift) - shift) / scale;
            last = (MathF.Round(last * scale + shift) - shift) / scale;
        }

        lines[0] = new SliceLine(first, firstUv);
        lines[^1] = new SliceLine(last, lastUv);
    }

    /// <summary>The two inner lines, so far inside that the borders are as large as they were painted.</summary>
    private void KeepBorders(Span<SliceLine> lines, float first, float last, float whole, float paintedPixels)
    {
        var length = lines[^1].Position - lines[0].Position;
        var unit = paintedPixels / (whole * renderer.RasterScale);
        var shrink = Math.Min(unit, Math.Abs(length) / (first + last)) * MathF.Sign(length);
        var uvSpan = lines[^1].Uv - lines[0].Uv;
        lines[1] = new SliceLine(lines[0].Position + first * shrink, lines[0].Uv + uvSpan * first / whole);
        lines[2] = new SliceLine(lines[^1].Position - last * shrink, lines[^1].Uv - uvSpan * last / whole);
    }

    private void DrawGrid(Texture texture, ReadOnlySpan<SliceLine> columns, ReadOnlySpan<SliceLine> rows, uint tint)
    {
        for (var y = 1; y < rows.Length; y++)
        {
            for (var x = 1; x < columns.Length; x++)
            {
                if (columns[x].Position == columns[x - 1].Position || rows[y].Position == rows[y - 1].Position)
                    continue;
                renderer.Quad(
                    texture, VertexAt(columns[x - 1], rows[y - 1], tint), VertexAt(columns[x], rows[y - 1], tint),
                    VertexAt(columns[x], rows[y], tint), VertexAt(columns[x - 1], rows[y], tint));
            }
        }
    }

    private void DrawPartly(
        Texture texture, Span<SliceLine> columns, Span<SliceLine> rows,
        uint tint, Rect at, FillDirection fill, float amount)
    {
        var across = fill is FillDirection.LeftToRight or FillDirection.RightToLeft;
        var lines = across ? columns : rows;
        var backwards = fill is FillDirection.RightToLeft or FillDirection.BottomToTop;
        if (backwards)
            lines.Reverse();
        var end = at.At(new Vector2(
            fill == FillDirection.LeftToRight ? amount : 1 - amount,
            fill == FillDirection.BottomToTop ? amount : 1 - amount));
        SliceLine.CutBeyond(lines, across ? end.X : end.Y);
        if (backwards)
            lines.Reverse();
        DrawGrid(texture, columns, rows, tint);
    }

    /// <summary>A fan of triangles from the middle, from the top onwards through the corners.</summary>
    private void DrawRadial(
        Texture texture, ReadOnlySpan<SliceLine> columns, ReadOnlySpan<SliceLine> rows, uint tint, float amount)
    {
        SliceLine left = columns[0], right = columns[^1], top = rows[0], bottom = rows[^1];
        var middle = OnRim(0, 0);
        var from = OnRim(0, 1);
        ReadOnlySpan<float> corners = [0.125f, 0.375f, 0.625f, 0.875f, 1];
        foreach (var corner in corners)
        {
            var fraction = Math.Min(corner, amount);
            var (x, y) = MathF.SinCos(fraction * MathF.Tau);
            var reach = 1 / Math.Max(Math.Abs(x), Math.Abs(y));
            var to = OnRim(x * reach, y * reach);
            renderer.Quad(texture, middle, from, to, to);
            from = to;
            if (corner >= amount)
                break;
        }

        DrawVertex OnRim(float x, float y) => VertexAt(
            SliceLine.Between(left, right, float.Lerp(left.Position, right.Position, (x + 1) / 2)),
            SliceLine.Between(bottom, top, float.Lerp(bottom.Position, top.Position, (y + 1) / 2)), tint);
    }

    private DrawVertex VertexAt(SliceLine column, SliceLine row, uint tint) => new(
        Vector2.Transform(new Vector2(column.Position, row.Position), renderer.ToWindow),
        new Vector2(column.Uv, row.Uv), tint);
}
