using System.Numerics;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.UI.Layout;

/// <summary>
/// Places the children one after another, in a row or a column. Those that grow share the room that is left.
/// </summary>
public sealed class StackLayout : LayoutComponent
{
    private readonly List<RectTransform> _children = [];

    /// <summary>True: a row from left to right; false: a column from top to bottom.</summary>
    public bool IsRow { get; set; }

    public float Spacing { get; set; }
    public Insets Padding { get; set; }

    /// <summary>
    /// Where the children stand when there is more room than they need: 0 left and bottom, 1 right and top.
    /// </summary>
    public Vector2 Align { get; set; } = new(0.5f);

    /// <summary>True: every child is as wide as the column, or as high as the row.</summary>
    public bool Stretch { get; set; }

    /// <summary>What the children need, with spacing and padding.</summary>
    public Vector2 PreferredSize { get; private set; }

    protected internal override void Apply()
    {
        _children.Clear();
        float growth = 0;
        foreach (var child in Owner.Children)
        {
            if (!child.Active || child.Get<RectTransform>() is not { } rect
                || child.Get<StackItem>() is { Ignore: true })
                continue;
            _children.Add(rect);
            growth += child.Get<StackItem>()?.Grow ?? 0;
        }

        var available = RectTransform.Size - new Vector2(Padding.Width, Padding.Height);
        var used = Spacing * Math.Max(0, _children.Count - 1);
        float widest = 0;
        foreach (var child in _children)
        {
            if (Stretch)
                LayoutPass.Resize(
                    child, IsRow ? child.Size with { Y = available.Y } : child.Size with { X = available.X });
            used += child.Owner.Get<StackItem>() is { Grow: > 0 } ? 0 : Along(child.Size);
            widest = Math.Max(widest, Across(child.Size));
        }

        if (growth > 0)
            used = DistributeRest(Math.Max(0, Along(available) - used), growth, Along(available));
        PreferredSize = (IsRow ? new Vector2(used, widest) : new Vector2(widest, used))
            + new Vector2(Padding.Width, Padding.Height);
        PositionChildren(available, used);
    }

    private float Along(Vector2 size) => IsRow ? size.X : size.Y;

    private float Across(Vector2 size) => IsRow ? size.Y : size.X;

    private float DistributeRest(float rest, float growth, float available)
    {
        foreach (var child in _children)
        {
            if (child.Owner.Get<StackItem>() is not { Grow: > 0 } item)
                continue;
            var length = rest * item.Grow / growth;
            LayoutPass.Resize(child, IsRow ? child.Size with { X = length } : child.Size with { Y = length });
        }

        return available;
    }

    private void PositionChildren(Vector2 available, float used)
    {
        var origin = RectTransform.Rect.Min + new Vector2(Padding.Left, Padding.Bottom);
        var pen = IsRow ? (available.X - used) * Align.X : available.Y - (available.Y - used) * (1 - Align.Y);
        foreach (var child in _children)
        {
            var size = child.Size;
            var at = IsRow
                ? new Vector2(pen, (available.Y - size.Y) * Align.Y)
                : new Vector2((available.X - size.X) * Align.X, pen - size.Y);
            child.MoveTo(origin + at);
            pen += IsRow ? size.X + Spacing : -size.Y - Spacing;
        }
    }
}

/// <summary>What one child wants from the stack that it stands in.</summary>
public sealed class StackItem : Component
{
    /// <summary>Its part of the room that is left over; 0 keeps its own size.</summary>
    public float Grow { get; set; }

    /// <summary>True: it stays where it is, and the others close up.</summary>
    public bool Ignore { get; set; }
}
