using System.Numerics;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Engine.UI.Layout;

/// <summary>Makes its object as large as the text or the stack on it needs.</summary>
public sealed class ContentFitter : LayoutComponent
{
    public bool Width { get; set; }
    public bool Height { get; set; }

    protected internal override void Apply()
    {
        var size = RectTransform.Size;
        if (Width)
            size.X = PreferredSize(size).X;
        if (Width && Height)
            RectTransform.Resize(size);
        if (Height)
            size.Y = PreferredSize(size).Y;
        RectTransform.Resize(size);
    }

    private Vector2 PreferredSize(Vector2 otherwise) =>
        Owner.Get<Text>()?.PreferredSize ?? Owner.Get<StackLayout>()?.PreferredSize ?? otherwise;
}
