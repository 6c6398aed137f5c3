using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.PointerInput;
using Hexbond.Engine.UI.Rendering;

namespace Hexbond.Engine.UI.Controls;

/// <summary>
/// The base of controls that can be pressed. It is highlighted on hover, shrinks on a press and springs back.
/// </summary>
public abstract class Pressable : Component, IPointerListener
{
    private const float PressShrink = 0.06f;
    private const float Stiffness = 900;
    private const float Damping = 34;
    private const float HoverHighlight = 0.12f;
    private const float PressHighlight = 0.2f;

    private static readonly Color Disabled = new(0.5f, 0.52f, 0.58f);

    private bool _hovered;
    private bool _pressed;
    private float _depth;
    private float _speed;

    /// <summary>This control's own switch; off, it looks disabled.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether it can be pressed now: it and every group above allow it.</summary>
    public bool IsInteractable
    {
        get
        {
            for (var parent = Owner; parent is not null; parent = parent.Parent)
            {
                if (parent.Get<CanvasGroup>() is { Enabled: true, Interactable: false })
                    return false;
            }

            return Interactable;
        }
    }

    public virtual bool ListensTo(PointerEventKind kind) => kind is PointerEventKind.Down or PointerEventKind.Up
        or PointerEventKind.Click or PointerEventKind.Enter or PointerEventKind.Exit;

    public virtual void OnPointer(PointerEventKind kind, in PointerEvent e)
    {
        switch (kind)
        {
            case PointerEventKind.Enter: _hovered = true; break;
            case PointerEventKind.Exit: _hovered = false; break;
            // It gives way at once, so that even a click shorter than a frame is seen springing back.
            case PointerEventKind.Down when IsInteractable: (_pressed, _depth, _speed) = (true, 1, 0); break;
            case PointerEventKind.Up: _pressed = false; break;
            case PointerEventKind.Click when IsInteractable: Press(); break;
        }
    }

    /// <summary>Does what a click does.</summary>
    public abstract void Press();

    protected override void OnDisable() => _hovered = _pressed = false;

    /// <summary>How this control, with everything on it, looks in this frame.</summary>
    internal DrawState Animate(in DrawState parent)
    {
        Spring(Host.Clock.UnscaledDeltaTime);
        var state = parent with
        {
            Tint = Interactable ? parent.Tint : parent.Tint * Disabled,
            Highlight = !IsInteractable ? 0 : _pressed ? PressHighlight : _hovered ? HoverHighlight : parent.Highlight,
        };
        if (_depth == 0 || Owner.Get<RectTransform>() is not { } rect)
            return state;
        return state with
        {
            Offset =
                Matrix3x2.CreateScale(1 - PressShrink * _depth, rect.ToWindowPoint(rect.Rect.Center)) * parent.Offset,
        };
    }

    private void Spring(float seconds)
    {
        float goal = _pressed ? 1 : 0;
        for (var left = Math.Min(seconds, 0.1f); left > 0; left -= 0.01f)
        {
            var step = Math.Min(left, 0.01f);
            _speed += ((goal - _depth) * Stiffness - _speed * Damping) * step;
            _depth += _speed * step;
        }

        if (Math.Abs(goal - _depth) < 0.01f && Math.Abs(_speed) < 0.1f)
            (_depth, _speed) = (goal, 0);
    }
}
