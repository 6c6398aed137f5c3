using System.Numerics;
using SkiaSharp;

namespace Hexbond.Engine.Graphics2D;

/// <summary>
/// An image for the UI. Most are vector shapes, rasterized at exactly the size that they are shown in; others show an
/// existing texture, such as a camera's.
/// </summary>
public sealed class Sprite
{
    /// <summary>One white pixel, for plain areas of any color.</summary>
    public static readonly Sprite Plain = new(Vector2.One, canvas => canvas.DrawColor(SKColors.White));

    /// <summary>A sprite that is painted in design pixels, y down, from its upper left corner.</summary>
    public Sprite(Vector2 size, Action<SKCanvas> paint)
    {
        Size = size;
        Paint = paint;
    }

    public Sprite(Texture texture) : this(texture, SKRectI.Create(texture.Width, texture.Height))
    {
    }

    /// <summary>A part of a texture, in pixels from its upper left corner: one frame of a sprite sheet.</summary>
    public Sprite(Texture texture, SKRectI part)
    {
        var whole = new Vector2(texture.Width, texture.Height);
        Size = new Vector2(part.Width, part.Height);
        Region = new AtlasRegion(
            texture, default, new Vector2(part.Left, part.Top) / whole, new Vector2(part.Right, part.Bottom) / whole);
    }

    /// <summary>The size it is made for, in design pixels.</summary>
    public Vector2 Size { get; }

    /// <summary>The nine-slice border, which keeps its shape when the sprite is stretched; zero for none.</summary>
    public Insets Border { get; init; }

    /// <summary>How far soft shadows and glows reach beyond the size.</summary>
    public float Bleed { get; init; }

    public Action<SKCanvas>? Paint { get; }
    public AtlasRegion? Region { get; }
}
