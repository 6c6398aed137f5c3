using System.Numerics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.UI;

/// <summary>
/// The rectangle of a control, anchored to fractions of its parent's rectangle. It keeps the transform's position up to
/// date, and adopts a position that somebody else gave to the transform.
/// </summary>
public sealed class RectTransform : Component
{
    private Rect _rect;
    private Vector2 _anchored;
    private Vector2 _written;
    private RectTransform? _parent;

    /// <summary>The fraction of the parent's rectangle that the lower left corner is tied to.</summary>
    public Vector2 AnchorMin { get; set => Set(ref field, value); } = new(0.5f);

    /// <summary>The fraction of the parent's rectangle that the upper right corner is tied to.</summary>
    public Vector2 AnchorMax { get; set => Set(ref field, value); } = new(0.5f);

    /// <summary>
    /// The normalized point of this rectangle that lies at its transform's position, and that it rotates about.
    /// </summary>
    public Vector2 Pivot { get; set => Set(ref field, value); } = new(0.5f);

    /// <summary>How much larger the rectangle is than the part of the parent between the anchors.</summary>
    public Vector2 SizeDelta { get; set => Set(ref field, value); } = new(100);

    /// <summary>The pivot's offset from its reference point between the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get
        {
            Refresh();
            return _anchored;
        }
        set
        {
            _anchored = value;
            _written = LocalPosition;
            Refresh();
        }
    }

    /// <summary>This rectangle in its local space.</summary>
    public Rect Rect
    {
        get
        {
            Refresh();
            return _rect;
        }
    }

    public Vector2 Size => Rect.Size;

    /// <summary>The rectangle above; the anchors refer to it.</summary>
    public RectTransform? Parent
    {
        get
        {
            if (_parent is null || _parent.Owner != Owner.Parent)
                _parent = Owner.Parent?.Get<RectTransform>();
            return _parent;
        }
    }

    private Vector2 LocalPosition => new(Transform.LocalPosition.X, Transform.LocalPosition.Y);

    /// <summary>Gives the rectangle a size, wherever its anchors are.</summary>
    public void Resize(Vector2 size) => SizeDelta += size - Size;

    /// <summary>Puts the lower left corner at a point of the parent's space, wherever anchors and pivot are.</summary>
    public void MoveTo(Vector2 corner)
    {
        Refresh();
        var position = corner - _rect.Min;
        if (position != LocalPosition)
            AnchoredPosition += position - LocalPosition;
    }

    /// <summary>Ties all edges to the parent's, with margins inside them.</summary>
    public void Fill(float left = 0, float bottom = 0, float right = 0, float top = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SizeDelta = new Vector2(-left - right, -bottom - top);
        AnchoredPosition = new Vector2(left, bottom) + SizeDelta * Pivot;
    }

    /// <summary>The corners in the world: lower left, upper left, upper right, lower right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var rect = Rect;
        corners[0] = Transform.ToWorldPoint(new Vector3(rect.Min, 0));
        corners[1] = Transform.ToWorldPoint(new Vector3(rect.Min.X, rect.Max.Y, 0));
        corners[2] = Transform.ToWorldPoint(new Vector3(rect.Max, 0));
        corners[3] = Transform.ToWorldPoint(new Vector3(rect.Max.X, rect.Min.Y, 0));
    }

    /// <summary>The point of this control's local space that is seen at a point of the window.</summary>
    public Vector2 ToLocalPoint(Vector2 windowPoint)
    {
        var local = Transform.ToLocalPoint(Host.UI.ToWorldPoint(windowPoint));
        return new Vector2(local.X, local.Y);
    }

    /// <summary>Where a point of this control's local space is seen in the window.</summary>
    public Vector2 ToWindowPoint(Vector2 local) =>
        Host.UI.ToWindowPoint(Transform.ToWorldPoint(new Vector3(local, 0)));

    public bool Contains(Vector2 windowPoint) => Rect.Contains(ToLocalPoint(windowPoint));

    /// <summary>The rectangle round another control, in this one's local space.</summary>
    public Rect BoundsOf(RectTransform other)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        other.GetWorldCorners(corners);
        Span<Vector2> local = stackalloc Vector2[4];
        for (var i = 0; i < 4; i++)
        {
            var point = Transform.ToLocalPoint(corners[i]);
            local[i] = new Vector2(point.X, point.Y);
        }

        return Rect.Around(local);
    }

    /// <summary>Brings rectangle and transform up to date with everything above.</summary>
    internal void Refresh()
    {
        Parent?.Refresh();
        Follow(Parent);
    }

    protected override void OnCreate() => Refresh();

    private void Set(ref Vector2 field, Vector2 value)
    {
        field = value;
        if (Owner is not null)
            Refresh();
    }

    private void Follow(RectTransform? parent)
    {
        var parentRect = parent?._rect ?? default;
        var anchor = parentRect.At(AnchorMin + (AnchorMax - AnchorMin) * Pivot);
        if (LocalPosition != _written)
            _anchored = LocalPosition - anchor;
        else if (LocalPosition != anchor + _anchored)
            Transform.LocalPosition = new Vector3(anchor + _anchored, Transform.LocalPosition.Z);
        _written = LocalPosition;

        var size = SizeDelta + (AnchorMax - AnchorMin) * parentRect.Size;
        var rect = Rect.FromSize(-Pivot * size, size);
        if (rect == _rect)
            return;
        _rect = rect;
        foreach (var child in Owner.Children)
            child.Get<RectTransform>()?.Follow(this);
    }
}
