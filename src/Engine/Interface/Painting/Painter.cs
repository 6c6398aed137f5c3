using System.Numerics;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Flat;
using Hexbond.Engine.Drawing.Flat.Lettering;
using Hexbond.Engine.Drawing.Flat.Sprites;
using Hexbond.Engine.Interface.Controls;

namespace Hexbond.Engine.Interface.Painting;

/// <summary>
/// What graphics draw with. They speak in their own space; the painter brings that to the window, multiplies it with
/// the tint from above, and keeps what is painted once for later frames.
/// </summary>
public sealed class Painter : IDisposable
{
    private const int FewestPages = 16;

    private readonly DrawList _list;
    private readonly PaintedPages _pages = new();
    private readonly SpriteDrawer _sprites;
    private readonly TextDrawer _texts;
    private int _mostPages = FewestPages;
    private bool _isFresh;
    private float _windowScale;
    private Colour _tint;
    private bool _lights;

    internal Painter(DrawList list)
    {
        _list = list;
        _sprites = new SpriteDrawer(this, _pages);
        _texts = new TextDrawer(this, _pages);
    }

    /// <summary>From the graphic's own space to the window.</summary>
    internal Matrix3x2 ToWindow { get; private set; }

    /// <summary>True when the graphic is neither turned nor skewed, so that edges can lie on whole pixels.</summary>
    internal bool IsUpright { get; private set; }

    /// <summary>How many pixels to paint for each unit of the graphic's space: sharp, but steady while it grows or shrinks.</summary>
    internal float Detail { get; private set; }

    /// <summary>One triangle of plain colour.</summary>
    public void Triangle(Vector2 a, Vector2 b, Vector2 c, Colour colour)
    {
        var tint = Tint(colour);
        _list.Triangle(Plain(a), Plain(b), Plain(c));

        DrawVertex Plain(Vector2 local) => new(Vector2.Transform(local, ToWindow), Vector2.Zero, tint);
    }

    /// <summary>A sprite stretched over a rectangle, or the share of it that a filling bar shows.</summary>
    public void Sprite(Sprite sprite, Rect at, Colour colour, FillWay fill = default, float amount = 1)
    {
        if (amount > 0)
            _sprites.Draw(sprite, at, Tint(colour), fill, amount);
    }

    /// <summary>A turned sprite round a point; one that shines adds its light to what is behind it.</summary>
    public void Spot(Sprite sprite, Vector2 middle, float size, float degrees, Colour colour, bool shines)
    {
        var tint = Tint(colour);
        _sprites.DrawSpot(sprite, middle, size, float.DegreesToRadians(degrees), shines ? DrawVertex.AsLight(tint) : tint);
    }

    /// <summary>A text that is laid out already; the point is its upper left corner.</summary>
    public void Text(TextLayout text, Vector2 topLeft, in LetterStyle style) => _texts.Draw(text, topLeft, style);

    public void Dispose() => _pages.Dispose();

    /// <summary>
    /// Begins a frame. When many pages are full, everything is forgotten and only what is still in use is painted again;
    /// a screen that needs many pages gets twice of what it used first.
    /// </summary>
    internal void Begin(float windowScale)
    {
        if (_isFresh)
            _mostPages = Math.Max(FewestPages, _pages.Count * 2);
        _isFresh = _windowScale != windowScale || _pages.Count > _mostPages;
        _windowScale = windowScale;
        if (!_isFresh)
            return;
        _pages.Clear();
        _sprites.Forget();
        _texts.Forget();
    }

    internal void Draw(in Shown shown, Matrix3x2 toWindow)
    {
        if (shown.Tint.A <= 0 || shown.Clip.IsEmpty)
            return;
        ToWindow = toWindow;
        IsUpright = toWindow is { M12: 0, M21: 0 };
        var zoom = new Vector2(toWindow.M11, toWindow.M12).Length() / _windowScale;
        Detail = _windowScale * (zoom < 1.5f ? 1 : MathF.Pow(2, MathF.Round(MathF.Log2(zoom))));
        _tint = shown.Tint;
        _lights = false;
        _list.Clip = shown.Clip;
        shown.Graphic.Draw(this);
        if (shown.Light <= 0)
            return;
        _lights = true;
        _tint = _tint.WithAlpha(_tint.A * shown.Light);
        shown.Graphic.Draw(this);
    }

    internal uint Tint(Colour colour)
    {
        var tint = DrawVertex.Pack(colour * _tint);
        return _lights ? DrawVertex.AsLight(tint) : tint;
    }

    internal void Quad(Picture? picture, in DrawVertex a, in DrawVertex b, in DrawVertex c, in DrawVertex d) =>
        _list.Quad(picture, a, b, c, d);
}
