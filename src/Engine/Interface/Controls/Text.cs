using System.Numerics;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Flat.Lettering;
using Hexbond.Engine.Interface.Painting;

namespace Hexbond.Engine.Interface.Controls;

/// <summary>
/// Text in the rectangle of its object. Parts of it can be coloured with tags, which may be nested:
/// <c>&lt;color=red&gt;..&lt;/color&gt;</c>, with a name or #RRGGBB.
/// </summary>
public sealed class Text : Graphic
{
    private readonly TextLayout _layout = new();
    private ColouredText _coloured = ColouredText.Empty;
    private (ColouredText, Font, float, float, float, float)? _laidOutFor;

    public string Content
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value ?? "";
            _coloured = new ColouredText(field);
        }
    } = "";

    public Font Font { get; set; } = Font.Bold;
    public float Size { get; set; } = 28;

    /// <summary>Where lines stand in the rectangle: 0 is left and bottom, 0.5 the middle, 1 right and top.</summary>
    public Vector2 Align { get; set; } = new(0.5f);

    /// <summary>True: lines that are wider than the rectangle go on below.</summary>
    public bool Wrap { get; set; }

    /// <summary>The distance of lines, as a share of the size.</summary>
    public float LineHeight { get; set; } = 1.3f;

    /// <summary>The colour of the letters' lower edge, when it differs from that of the upper edge.</summary>
    public Colour? LowerColour { get; set; }

    public float Outline { get; set; }
    public Colour OutlineColour { get; set; } = Colour.FromRgb(0x231a2c);

    /// <summary>How far below the letters their soft shadow falls.</summary>
    public float Shadow { get; set; }

    /// <summary>How far the letters lean to the right, as a share of their height.</summary>
    public float Slant { get; set; }

    /// <summary>The text without its tags.</summary>
    public string PlainContent => _coloured.Plain;

    /// <summary>The size that the text needs: as wide as the rectangle at most when it wraps.</summary>
    public Vector2 NeededSize => Layout.Size;

    internal TextLayout Layout
    {
        get
        {
            // With the width of the rectangle only where it matters, so that moving edges don't lay out anew.
            var room = Wrap ? Rect.Size.X : float.PositiveInfinity;
            (ColouredText, Font, float, float, float, float) now = (_coloured, Font, Size, LineHeight, room, Align.X);
            if (_laidOutFor != now)
            {
                _laidOutFor = now;
                _layout.Lay(_coloured, Host.Interface.Fonts[Font], Size, LineHeight, room, Align.X);
            }

            return _layout;
        }
    }

    /// <summary>The upper left corner of the laid out text in this control's own space.</summary>
    internal Vector2 TopLeft
    {
        get
        {
            var rect = Rect;
            var size = Layout.Size;
            var left = Wrap ? rect.Min.X : float.Lerp(rect.Min.X, rect.Max.X - size.X, Align.X);
            return new Vector2(left, float.Lerp(rect.Min.Y + size.Y, rect.Max.Y, Align.Y));
        }
    }

    protected internal override void Draw(Painter painter)
    {
        if (_coloured.Plain.Length > 0)
            painter.Text(Layout, TopLeft, new LetterStyle(Size, Colour, LowerColour ?? Colour, Outline, OutlineColour, Shadow, Slant));
    }
}
