using System.Numerics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.PointerInput;

namespace Hexbond.Engine.UI.Controls;

/// <summary>Scrolls a larger content by drag and wheel, with inertia and an elastic overscroll at the ends.</summary>
public class ScrollView : Component, IPointerListener
{
    private const float Deceleration = 4;
    private const float SpringSpeed = 12;
    private const float ShortestBar = 60;
    private const float WheelStep = 600;

    /// <summary>Pixels. The offset is measured through transforms, and so has rounding errors.</summary>
    private const float Tolerance = 0.5f;

    private bool _held;
    private bool _moved;
    private Vector2 _velocity;
    private Vector2 _lastPoint;

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>False: the content stops where it is let go, and the wheel doesn't push it.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>What is moved; larger than this object's rectangle.</summary>
    public RectTransform? Content { get; set; }

    /// <summary>Shows at the right edge how far down the content is scrolled.</summary>
    public RectTransform? Bar { get; set; }

    /// <summary>How far the content is scrolled, to the right and down, in design pixels.</summary>
    public Vector2 ScrollOffset
    {
        get
        {
            Rect view = View.Rect, content = View.BoundsOf(Content!);
            return new Vector2(view.Min.X - content.Min.X, content.Max.Y - view.Max.Y);
        }
        set
        {
            var move = value - ScrollOffset;
            if (move != Vector2.Zero)
                Content!.AnchoredPosition += new Vector2(-move.X, move.Y);
        }
    }

    /// <summary>How far the content can be scrolled.</summary>
    public Vector2 MaxScroll => Vector2.Max(Vector2.Zero, Content!.Size - View.Size);

    private RectTransform View => Owner.Get<RectTransform>()!;

    public bool ListensTo(PointerEventKind kind) => kind is PointerEventKind.BeginDrag or PointerEventKind.Drag
        or PointerEventKind.EndDrag or PointerEventKind.Wheel;

    public virtual void OnPointer(PointerEventKind kind, in PointerEvent e)
    {
        if (!IsRunning)
            return;

        var point = View.ToLocalPoint(e.Position);
        switch (kind)
        {
            case PointerEventKind.BeginDrag:
                _held = true;
                _velocity = Vector2.Zero;
                _lastPoint = View.ToLocalPoint(e.PressedAt);
                break;
            case PointerEventKind.Drag when _held:
                Follow(point - _lastPoint);
                _lastPoint = point;
                break;
            case PointerEventKind.EndDrag: _held = false; break;
            case PointerEventKind.Wheel: _velocity += Allowed(new Vector2(e.Wheel, -e.Wheel)) * WheelStep; break;
        }
    }

    protected override void OnDisable() => _held = false;

    protected override void OnUpdate()
    {
        var seconds = Host.Clock.UnscaledDeltaTime;
        if (Content is null || seconds <= 0)
            return;
        if (_held)
        {
            // A finger that rests before it lets go gives no momentum.
            if (!_moved)
                _velocity *= MathF.Exp(-20 * seconds);
            _moved = false;
            return;
        }

        if (!Inertia)
            _velocity = Vector2.Zero;
        var offset = ScrollOffset;
        var limited = Vector2.Clamp(offset, Vector2.Zero, MaxScroll);
        if (offset == limited && _velocity == Vector2.Zero)
            return;
        _velocity *= MathF.Exp(-Deceleration * seconds);
        if (_velocity.Length() < 5)
            _velocity = Vector2.Zero;
        var beyond = offset - limited;
        if (beyond.Length() > Tolerance)
            ScrollOffset = limited + beyond * MathF.Exp(-SpringSpeed * seconds) + _velocity * seconds * 0.3f;
        else
            ScrollOffset = limited + _velocity * seconds;
    }

    protected override void OnLateUpdate()
    {
        if (Bar is null || Content is null)
            return;
        float whole = Content.Size.Y, shown = View.Size.Y;
        Bar.Owner.Active = whole > shown + 1;
        var length = Math.Clamp(Math.Max(shown / whole, ShortestBar / shown), 0, 1);
        var top = (1 - length) * Math.Clamp(ScrollOffset.Y / Math.Max(1, whole - shown), 0, 1);
        (Bar.AnchorMin, Bar.AnchorMax) = (new Vector2(1, 1 - top - length), new Vector2(1, 1 - top));
    }

    /// <summary>Moves with the finger, but only half as far beyond the ends.</summary>
    private void Follow(Vector2 move)
    {
        var delta = Allowed(new Vector2(-move.X, move.Y));
        var offset = ScrollOffset;
        var beyond = Vector2.Distance(offset, Vector2.Clamp(offset, Vector2.Zero, MaxScroll)) > Tolerance;
        ScrollOffset = offset + (beyond ? delta / 2 : delta);
        var seconds = Math.Max(Host.Clock.UnscaledDeltaTime, 0.001f);
        _velocity = Vector2.Lerp(_velocity, delta / seconds, 0.4f);
        _moved = true;
    }

    private Vector2 Allowed(Vector2 delta) => new(Horizontal ? delta.X : 0, Vertical ? delta.Y : 0);
}
