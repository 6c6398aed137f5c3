using System.Numerics;
using Hexbond.Engine.Drawing.Flat.Sprites;
using Hexbond.Engine.Interface.Painting;

namespace Hexbond.Engine.Interface.Controls;

/// <summary>Shows a sprite, or a part of it for bars and clocks. Without a sprite it is an unseen area for touches.</summary>
public sealed class Image : Graphic
{
    public Sprite? Sprite { get; set; }

    /// <summary>The way in which <see cref="FillAmount"/> uncovers the sprite.</summary>
    public FillWay Fill { get; set; }

    /// <summary>The share that is shown, from 0 to 1.</summary>
    public float FillAmount { get; set => field = Math.Clamp(value, 0, 1); } = 1;

    /// <summary>True: the sprite keeps its proportions and stands in the middle of the rectangle.</summary>
    public bool KeepProportions { get; set; }

    /// <summary>Gives the rectangle the size that the sprite is made for.</summary>
    public void SetNativeSize()
    {
        if (Sprite is not null)
            RectTransform.Resize(Sprite.Size);
    }

    protected internal override void Draw(Painter painter)
    {
        if (Sprite is not null)
            painter.Sprite(Sprite, KeepProportions ? Fit(Sprite.Size) : Rect, Colour, Fill, FillAmount);
    }

    private Rect Fit(Vector2 size)
    {
        var room = Rect.Size;
        size *= Math.Min(room.X / size.X, room.Y / size.Y);
        return Rect.FromSize(Rect.Centre - size / 2, size);
    }
}
