using System.Numerics;
using Hexbond.Engine.Interface.Pointing;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Interface.Controls;

/// <summary>
/// Shows a part of a larger content. It follows the finger, glides on after a flick and springs back at the ends.
/// </summary>
public sealed class ScrollView : Component, IPointerListener
{
    private const float GlideLoss = 4;
    private const float SpringSpeed = 12;
    private const float ShortestBar = 60;
    private const float WheelStep = 600;

    private bool _held;
    private bool _moved;
    private Vector2 _speed;
    private Vector2 _lastPoint;

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>What is moved; larger than this object's rectangle.</summary>
    public RectTransform? Content { get; set; }

    /// <summary>Shows at the right edge how far down the content is scrolled.</summary>
    public RectTransform? Bar { get; set; }

    /// <summary>How far the content is scrolled, to the right and down, in pixels of the design.</summary>
    public Vector2 Scrolled
    {
        get
        {
            Rect view = View.Rect, content = View.BoundsOf(Content!);
            return new Vector2(view.Min.X - content.Min.X, content.Max.Y - view.Max.Y);
        }
        set
        {
            var move = value - Scrolled;
            if (move != Vector2.Zero)
                Content!.AnchoredPosition += new Vector2(-move.X, move.Y);
        }
    }

    /// <summary>How far the content can be scrolled.</summary>
    public Vector2 Range => Vector2.Max(Vector2.Zero, Content!.Size - View.Size);

    private RectTransform View => Owner.Get<RectTransform>()!;

    public bool ListensTo(PointerEventKind kind) =>
        kind is PointerEventKind.BeginDrag or PointerEventKind.Drag or PointerEventKind.EndDrag or PointerEventKind.Wheel;

    public void OnPointer(PointerEventKind kind, in PointerEvent e)
    {
        var point = View.ToLocalPoint(e.Position);
        switch (kind)
        {
            case PointerEventKind.BeginDrag:
                _held = true;
                _speed = Vector2.Zero;
                _lastPoint = View.ToLocalPoint(e.PressedAt);
                break;
            case PointerEventKind.Drag when _held:
                Follow(point - _lastPoint);
                _lastPoint = point;
                break;
            case PointerEventKind.EndDrag: _held = false; break;
            case PointerEventKind.Wheel: _speed += Allowed(new Vector2(e.Wheel, -e.Wheel)) * WheelStep; break;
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
                _speed *= MathF.Exp(-20 * seconds);
            _moved = false;
            return;
        }

        var scrolled = Scrolled;
        var limited = Vector2.Clamp(scrolled, Vector2.Zero, Range);
        if (scrolled == limited && _speed == Vector2.Zero)
            return;
        _speed *= MathF.Exp(-GlideLoss * seconds);
        if (_speed.Length() < 5)
            _speed = Vector2.Zero;
        var beyond = scrolled - limited;
        if (beyond.Length() > 0.5f)
            Scrolled = limited + beyond * MathF.Exp(-SpringSpeed * seconds) + _speed * seconds * 0.3f;
        else
            Scrolled = limited + _speed * seconds;
    }

    protected override void OnLateUpdate()
    {
        if (Bar is null || Content is null)
            return;
        float whole = Content.Size.Y, shown = View.Size.Y;
        Bar.Owner.Active = whole > shown + 1;
        var length = Math.Clamp(Math.Max(shown / whole, ShortestBar / shown), 0, 1);
        var top = (1 - length) * Math.Clamp(Scrolled.Y / Math.Max(1, whole - shown), 0, 1);
        (Bar.AnchorMin, Bar.AnchorMax) = (new Vector2(1, 1 - top - length), new Vector2(1, 1 - top));
    }

    /// <summary>Moves with the finger, but only half as far beyond the ends.</summary>
    private void Follow(Vector2 move)
    {
        var way = Allowed(new Vector2(-move.X, move.Y));
        var scrolled = Scrolled;
        var beyond = scrolled != Vector2.Clamp(scrolled, Vector2.Zero, Range);
        Scrolled = scrolled + (beyond ? way / 2 : way);
        var seconds = Math.Max(Host.Clock.UnscaledDeltaTime, 0.001f);
        _speed = Vector2.Lerp(_speed, way / seconds, 0.4f);
        _moved = true;
    }

    private Vector2 Allowed(Vector2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);
}
