using System.Numerics;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Flat;
using Hexbond.Engine.Drawing.Flat.Lettering;

namespace Hexbond.Engine.Interface.Painting;

/// <summary>Draws laid out texts glyph by glyph: shadow first, then the outline, then the letters.</summary>
internal sealed class TextDrawer(Painter painter, PaintedPages pages)
{
    private static readonly Colour ShadowColour = new(0, 0, 0, 0.55f);

    private readonly GlyphPainter _glyphs = new(pages);

    public void Forget() => _glyphs.Clear();

    public void Draw(TextLayout text, Vector2 topLeft, in LetterStyle style)
    {
        var detail = painter.Detail;
        var look = new GlyphLook(style.Size * detail, Slant: style.Slant);
        if (style.Shadow > 0)
        {
            var soft = look with { Outline = style.Outline * detail, Blur = style.Shadow * detail / 2 };
            DrawPass(text, topLeft - new Vector2(0, style.Shadow), soft, style, ShadowColour);
        }

        if (style.Outline > 0)
            DrawPass(text, topLeft, look with { Outline = style.Outline * detail }, style, style.OutlineColour);
        DrawPass(text, topLeft, look, style, null);
    }

    private void DrawPass(TextLayout text, Vector2 topLeft, in GlyphLook look, in LetterStyle style, Colour? only)
    {
        // On whole pixels letters are sharp; while a text grows or turns nobody can tell.
        var toWindow = painter.ToWindow;
        var exact = painter.IsUpright && Math.Abs(toWindow.M11 - painter.Detail) < 0.001f * painter.Detail;
        foreach (ref readonly var glyph in text.Glyphs)
        {
            var pen = topLeft + new Vector2(glyph.Pen.X, -glyph.Pen.Y);
            var step = 0;
            if (exact)
            {
                var place = Vector2.Transform(pen, toWindow);
                var steps = (int)MathF.Round(place.X * GlyphPainter.StepsInPixel);
                step = steps & (GlyphPainter.StepsInPixel - 1);
                pen = new Vector2((steps - step) / GlyphPainter.StepsInPixel, MathF.Round(place.Y));
            }

            var part = _glyphs.Get(glyph.Typeface, glyph.Glyph, look, step);
            if (part.Page is null)
                continue;
            var (top, bottom) = only is { } one ? (one, one)
                : glyph.Colour is { } tagged ? (tagged.WithAlpha(tagged.A * style.Top.A), tagged.WithAlpha(tagged.A * style.Top.A))
                : (style.Top, style.Bottom);
            DrawGlyph(part, pen, exact, Blend(top, bottom, part.Bounds.Top / look.Size), Blend(top, bottom, part.Bounds.Bottom / look.Size));
        }
    }

    /// <summary>The colour at a share of the size below the baseline. Letters reach from about -0.85 to 0.1.</summary>
    private uint Blend(Colour top, Colour bottom, float below) =>
        painter.Tint(top == bottom ? top : Colour.Lerp(top, bottom, Math.Clamp(below / 0.95f + 0.9f, 0, 1)));

    private void DrawGlyph(in PaintedPart part, Vector2 pen, bool exact, uint top, uint bottom)
    {
        DrawVertex Corner(float x, float y, float partX, float partY, uint tint) => new(
            exact ? pen + new Vector2(x, y) : Vector2.Transform(pen + new Vector2(x, -y) / painter.Detail, painter.ToWindow),
            new Vector2(partX, partY), tint);

        painter.Quad(
            part.Page,
            Corner(part.Bounds.Left, part.Bounds.Top, part.From.X, part.From.Y, top),
            Corner(part.Bounds.Right, part.Bounds.Top, part.To.X, part.From.Y, top),
            Corner(part.Bounds.Right, part.Bounds.Bottom, part.To.X, part.To.Y, bottom),
            Corner(part.Bounds.Left, part.Bounds.Bottom, part.From.X, part.To.Y, bottom));
    }
}
