using System.Numerics;
using Hexbond.Engine.Drawing.Flat.Sprites;

namespace Hexbond.Engine.Interface.Arranging;

/// <summary>Places the children one after another, in a row or a column. Those that grow share the room that is left.</summary>
public sealed class Stack : Arrangement
{
    private readonly List<RectTransform> _children = [];

    /// <summary>True: a row from left to right; false: a column from top to bottom.</summary>
    public bool IsRow { get; set; }

    public float Spacing { get; set; }
    public Edges Padding { get; set; }

    /// <summary>Where the children stand when there is more room than they need: 0 left and bottom, 1 right and top.</summary>
    public Vector2 Align { get; set; } = new(0.5f);

    /// <summary>True: every child is as wide as the column, or as high as the row.</summary>
    public bool Stretch { get; set; }

    /// <summary>What the children need, with spacing and padding.</summary>
    public Vector2 NeededSize { get; private set; }

    protected internal override void Apply()
    {
        _children.Clear();
        float growth = 0;
        foreach (var child in Owner.Children)
        {
            if (!child.Active || child.Get<RectTransform>() is not { } rect || child.Get<StackItem>() is { Ignore: true })
                continue;
            _children.Add(rect);
            growth += child.Get<StackItem>()?.Grow ?? 0;
        }

        var room = RectTransform.Size - new Vector2(Padding.Width, Padding.Height);
        var used = Spacing * Math.Max(0, _children.Count - 1);
        float widest = 0;
        foreach (var child in _children)
        {
            if (Stretch)
                Arranger.Resize(child, IsRow ? child.Size with { Y = room.Y } : child.Size with { X = room.X });
            used += child.Owner.Get<StackItem>() is { Grow: > 0 } ? 0 : Along(child.Size);
            widest = Math.Max(widest, Across(child.Size));
        }

        if (growth > 0)
            used = ShareRest(Math.Max(0, Along(room) - used), growth, Along(room));
        NeededSize = (IsRow ? new Vector2(used, widest) : new Vector2(widest, used)) + new Vector2(Padding.Width, Padding.Height);
        Place(room, used);
    }

    private float Along(Vector2 size) => IsRow ? size.X : size.Y;

    private float Across(Vector2 size) => IsRow ? size.Y : size.X;

    private float ShareRest(float rest, float growth, float room)
    {
        foreach (var child in _children)
        {
            if (child.Owner.Get<StackItem>() is not { Grow: > 0 } item)
                continue;
            var length = rest * item.Grow / growth;
            Arranger.Resize(child, IsRow ? child.Size with { X = length } : child.Size with { Y = length });
        }

        return room;
    }

    private void Place(Vector2 room, float used)
    {
        var corner = RectTransform.Rect.Min + new Vector2(Padding.Left, Padding.Bottom);
        var pen = IsRow ? (room.X - used) * Align.X : room.Y - (room.Y - used) * (1 - Align.Y);
        foreach (var child in _children)
        {
            var size = child.Size;
            var at = IsRow
                ? new Vector2(pen, (room.Y - size.Y) * Align.Y)
                : new Vector2((room.X - size.X) * Align.X, pen - size.Y);
            child.MoveTo(corner + at);
            pen += IsRow ? size.X + Spacing : -size.Y - Spacing;
        }
    }
}
