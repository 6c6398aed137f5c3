using System.Numerics;
using Hexbond.Engine.Interface.Controls;

namespace Hexbond.Engine.Interface.Arranging;

/// <summary>Makes its object as large as the text or the stack on it needs.</summary>
public sealed class FitContent : Arrangement
{
    public bool Width { get; set; }
    public bool Height { get; set; }

    protected internal override void Apply()
    {
        var size = RectTransform.Size;
        if (Width)
            size.X = NeededSize(size).X;
        if (Width && Height)
            RectTransform.Resize(size);
        if (Height)
            size.Y = NeededSize(size).Y;
        RectTransform.Resize(size);
    }

    private Vector2 NeededSize(Vector2 otherwise) =>
        Owner.Get<Text>()?.NeededSize ?? Owner.Get<Stack>()?.NeededSize ?? otherwise;
}
