using System.Numerics;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.UI.Rendering;

namespace Hexbond.Engine.UI.Controls;

/// <summary>
/// Shows a sprite, or a part of it for bars and clocks. Without a sprite it is an invisible raycast target.
/// </summary>
public class Image : Graphic
{
    public Sprite? Sprite { get; set; }

    /// <summary>The direction in which <see cref="FillAmount"/> uncovers the sprite.</summary>
    public FillDirection FillDirection { get; set; }

    /// <summary>The fraction that is shown, from 0 to 1.</summary>
    public float FillAmount { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    /// <summary>True: the sprite keeps its proportions and stands in the middle of the rectangle.</summary>
    public bool PreserveAspect { get; set; }

    /// <summary>Gives the rectangle the size that the sprite is made for.</summary>
    public void SetNativeSize()
    {
        if (Sprite is not null)
            RectTransform.Resize(Sprite.Size);
    }

    protected internal override void Draw(UIRenderer renderer)
    {
        if (Sprite is not null)
            renderer.Sprite(Sprite, PreserveAspect ? Fit(Sprite.Size) : Rect, Color, FillDirection, FillAmount);
    }

    private Rect Fit(Vector2 size)
    {
        var available = Rect.Size;
        size *= Math.Min(available.X / size.X, available.Y / size.Y);
        return Rect.FromSize(Rect.Center - size / 2, size);
    }
}

/// <summary>How an image that isn't full is uncovered.</summary>
public enum FillDirection
{
    LeftToRight,
    RightToLeft,
    BottomToTop,
    TopToBottom,

    /// <summary>Like the hand of a clock, from the top.</summary>
    Clockwise,
}
