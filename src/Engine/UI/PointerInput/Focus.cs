using System.Numerics;
using Hexbond.Engine.Input;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Engine.UI.PointerInput;

/// <summary>
/// Which object has the keyboard focus. A press gives it to the object under the pointer if that listens to the events
/// of the focus, and takes it from any other.
/// </summary>
public sealed class Focus
{
    private static readonly PointerEventKind[] Kinds =
    [
        PointerEventKind.Select, PointerEventKind.Deselect, PointerEventKind.UpdateSelected, PointerEventKind.Move,
        PointerEventKind.Submit,
    ];

    private readonly Pointer _pointer;

    internal Focus(Pointer pointer) => _pointer = pointer;

    public SceneObject? Selected
    {
        get;
        set
        {
            if (field == value)
                return;
            (var former, field) = (field, value);
            _pointer.Send(former, PointerEventKind.Deselect);
            _pointer.Send(value, PointerEventKind.Select);
        }
    }

    internal void HandleInput(in InputEvent e)
    {
        if (e.Kind == InputEventKind.PointerDown)
        {
            var found = Pointer.FindListener(_pointer.Hit, Kinds);
            Selected = found?.Get<Pressable>() is { IsInteractable: false } ? null : found;
        }
        else if (e.Kind == InputEventKind.KeyDown)
        {
            HandleKey(e.Key);
        }
    }

    internal void Update()
    {
        if (Selected is { ActiveInHierarchy: false })
            Selected = null;
        else if (Selected is not null)
            _pointer.Send(Selected, PointerEventKind.UpdateSelected);
    }

    private void HandleKey(Key key)
    {
        switch (key)
        {
            case Key.Left: Move(-Vector2.UnitX); break;
            case Key.Right: Move(Vector2.UnitX); break;
            case Key.Up: Move(-Vector2.UnitY); break;
            case Key.Down: Move(Vector2.UnitY); break;
            case Key.Enter: _pointer.Send(Selected, PointerEventKind.Submit); break;
        }
    }

    private void Move(Vector2 direction) => _pointer.Send(Selected, PointerEventKind.Move, direction);
}
