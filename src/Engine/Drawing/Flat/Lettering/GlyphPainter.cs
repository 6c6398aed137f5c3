using SkiaSharp;

namespace Hexbond.Engine.Drawing.Flat.Lettering;

/// <summary>Paints each glyph once for each look and quarter of a pixel, white, to be tinted when it is drawn.</summary>
internal sealed class GlyphPainter(PaintedPages pages)
{
    public const int StepsInPixel = 4;

    private readonly Dictionary<Key, PaintedPart> _painted = [];

    public PaintedPart Get(Typeface typeface, ushort glyph, in GlyphLook look, int step)
    {
        var key = new Key(typeface, glyph, look, step);
        return _painted.TryGetValue(key, out var part) ? part : _painted[key] = Paint(key);
    }

    public void Clear() => _painted.Clear();

    private PaintedPart Paint(Key key)
    {
        var look = key.Look;
        using var font = new SKFont(key.Typeface.Face, look.Size) { Hinting = SKFontHinting.None, SkewX = -look.Slant };
        using var path = font.GetGlyphPath(key.Glyph);
        if (path is null || path.IsEmpty)
            return default;
        path.Transform(SKMatrix.CreateTranslation(key.Step / (float)StepsInPixel, 0));
        var bounds = path.Bounds;
        var grow = look.Outline + look.Blur * 3;
        bounds.Inflate(grow, grow);
        return pages.Paint(SKRectI.Ceiling(bounds, outwards: true), canvas =>
        {
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
            if (look.Outline > 0)
            {
                paint.Style = SKPaintStyle.StrokeAndFill;
                paint.StrokeWidth = look.Outline * 2;
                paint.StrokeJoin = SKStrokeJoin.Round;
            }

            using var blur = look.Blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, look.Blur) : null;
            paint.MaskFilter = blur;
            canvas.DrawPath(path, paint);
        });
    }

    private readonly record struct Key(Typeface Typeface, ushort Glyph, GlyphLook Look, int Step);
}
