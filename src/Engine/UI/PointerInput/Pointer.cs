using System.Numerics;
using Hexbond.Engine.Input;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Engine.UI.PointerInput;

/// <summary>
/// Turns the left button into events of the objects under the pointer. A press becomes a drag beyond a threshold, and a
/// drag never ends in a click.
/// </summary>
public sealed class Pointer
{
    /// <summary>The drag threshold, in design pixels.</summary>
    private const float DragThreshold = 10;

    private readonly EngineHost _host;
    private SceneObject? _hovered;
    private SceneObject? _pressed;
    private SceneObject? _clickable;
    private SceneObject? _draggable;
    private Vector2 _pressedAt;
    private bool _isDown;

    internal Pointer(EngineHost host) => _host = host;

    public Vector2 Position { get; private set; }

    /// <summary>The front graphic under the pointer, if any.</summary>
    public Graphic? Hit => _host.UI.FindHit(Position);

    /// <summary>True from the first move of a drag to its end.</summary>
    public bool IsDragging { get; private set; }

    internal void HandleInput(in InputEvent e)
    {
        switch (e.Kind)
        {
            case InputEventKind.PointerMove: Move(e.Position); break;
            case InputEventKind.PointerDown when e.Button == PointerButton.Left: Press(); break;
            case InputEventKind.PointerUp when e.Button == PointerButton.Left: Release(); break;
            case InputEventKind.Wheel:
                Send(FindListener(Hit, PointerEventKind.Wheel), PointerEventKind.Wheel, wheel: e.Wheel);
                break;
        }
    }

    /// <summary>Follows what moved under a resting pointer.</summary>
    internal void Hover()
    {
        var now = _isDown ? _hovered : FindListener(Hit, PointerEventKind.Enter, PointerEventKind.Exit);
        if (now == _hovered)
            return;
        Send(_hovered, PointerEventKind.Exit);
        _hovered = now;
        Send(_hovered, PointerEventKind.Enter);
    }

    /// <summary>The nearest object, from the hit upwards, that listens to any of the kinds.</summary>
    internal static SceneObject? FindListener(Graphic? hit, params ReadOnlySpan<PointerEventKind> kinds)
    {
        for (var found = hit?.Owner; found is not null; found = found.Parent)
        {
            foreach (var kind in kinds)
            {
                if (Listens(found, kind))
                    return found;
            }
        }

        return null;
    }

    private static bool Listens(SceneObject found, PointerEventKind kind)
    {
        foreach (var component in found.Components)
        {
            if (component is IPointerListener listener && component.IsRunning && listener.ListensTo(kind))
                return true;
        }

        return false;
    }

    private void Press()
    {
        var hit = Hit;
        _isDown = true;
        _pressedAt = Position;
        _pressed = FindListener(hit, PointerEventKind.Down, PointerEventKind.Up);
        _clickable = FindListener(hit, PointerEventKind.Click);
        _draggable = FindListener(hit, PointerEventKind.Drag);
        Send(_pressed, PointerEventKind.Down);
    }

    private void Move(Vector2 position)
    {
        var moved = position - Position;
        Position = position;
        if (_isDown && !IsDragging && _draggable is not null
            && Vector2.Distance(position, _pressedAt) > DragThreshold * _host.UI.Scale)
        {
            IsDragging = true;
            _clickable = null;
            if (_pressed != _draggable)
                SendUp();
            Send(_draggable, PointerEventKind.BeginDrag, moved);
        }

        if (IsDragging)
            Send(_draggable, PointerEventKind.Drag, moved);
    }

    private void Release()
    {
        _isDown = false;
        var clicked = _clickable;
        SendUp();
        if (IsDragging)
        {
            Send(FindListener(Hit, PointerEventKind.Drop), PointerEventKind.Drop);
            Send(_draggable, PointerEventKind.EndDrag);
        }
        else if (clicked is not null && clicked == FindListener(Hit, PointerEventKind.Click))
        {
            Send(clicked, PointerEventKind.Click);
        }

        IsDragging = false;
        _clickable = _draggable = null;
    }

    private void SendUp()
    {
        Send(_pressed, PointerEventKind.Up);
        _pressed = null;
    }

    internal void Send(SceneObject? to, PointerEventKind kind, Vector2 moved = default, float wheel = 0)
    {
        if (to is null || to.IsDestroyed)
            return;
        var e = new PointerEvent(Position, moved, _pressedAt, Hit, wheel);
        foreach (var component in to.Components.ToArray())
        {
            if (component is IPointerListener listener && !component.IsDestroyed && listener.ListensTo(kind))
                _host.Log.Guard(() => listener.OnPointer(kind, e));
        }
    }
}
