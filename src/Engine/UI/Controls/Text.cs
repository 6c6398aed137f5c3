using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics2D.Text;
using Hexbond.Engine.UI.Rendering;

namespace Hexbond.Engine.UI.Controls;

/// <summary>
/// Text in the rectangle of its object. Parts of it can be colored with tags, which may be nested:
/// <c>&lt;color=red&gt;..&lt;/color&gt;</c>, with a name or #RRGGBB.
/// </summary>
public sealed class Text : Graphic
{
    private readonly TextLayout _layout = new();
    private RichText _richText = RichText.Empty;
    private (RichText, Font, float, float, float, float)? _laidOutFor;

    public string Content
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value ?? "";
            _richText = new RichText(field, ParsesTags);
        }
    } = "";

    /// <summary>False shows tags as they are written: for what a player has typed.</summary>
    public bool ParsesTags
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _richText = new RichText(Content, value);
        }
    } = true;

    public Font Font { get; set; } = Font.Bold;
    public float Size { get; set; } = 28;

    /// <summary>Where lines stand in the rectangle: 0 is left and bottom, 0.5 the middle, 1 right and top.</summary>
    public Vector2 Align { get; set; } = new(0.5f);

    /// <summary>True: lines that are wider than the rectangle go on below.</summary>
    public bool Wrap { get; set; }

    /// <summary>The distance of lines, as a fraction of the size.</summary>
    public float LineHeight { get; set; } = 1.3f;

    /// <summary>The color of the letters' lower edge, when it differs from that of the upper edge.</summary>
    public Color? BottomColor { get; set; }

    public float Outline { get; set; }
    public Color OutlineColor { get; set; } = Color.FromRgb(0x231a2c);

    /// <summary>How far below the letters their soft shadow falls.</summary>
    public float Shadow { get; set; }

    /// <summary>How far the letters lean to the right, as a fraction of their height.</summary>
    public float Slant { get; set; }

    /// <summary>The text without its tags.</summary>
    public string PlainContent => _richText.Plain;

    /// <summary>The size that the text needs: as wide as the rectangle at most when it wraps.</summary>
    public Vector2 PreferredSize => Layout.Size;

    internal TextLayout Layout
    {
        get
        {
            // With the width of the rectangle only where it matters, so that moving edges don't lay out anew.
            var wrapWidth = Wrap ? Rect.Size.X : float.PositiveInfinity;
            (RichText, Font, float, float, float, float) now = (_richText, Font, Size, LineHeight, wrapWidth, Align.X);
            if (_laidOutFor != now)
            {
                _laidOutFor = now;
                _layout.Build(_richText, Host.UI.Fonts[Font], Size, LineHeight, wrapWidth, Align.X);
            }

            return _layout;
        }
    }

    /// <summary>The upper left corner of the laid out text in this control's local space.</summary>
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

    protected internal override void Draw(UIRenderer renderer)
    {
        if (_richText.Plain.Length > 0)
            renderer.Text(
                Layout, TopLeft,
                new TextStyle(Size, Color, BottomColor ?? Color, Outline, OutlineColor, Shadow, Slant));
    }
}
