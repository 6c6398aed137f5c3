using System.Numerics;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Engine.UI.PointerInput;

/// <summary>What the pointer did. Positions are window pixels from the upper left corner.</summary>
/// <param name="Position">Where the pointer is.</param>
/// <param name="Delta">How far it came since the last event; for a move, the direction of the arrow key.</param>
/// <param name="PressedAt">Where the button went down.</param>
/// <param name="Hit">The front graphic under the pointer.</param>
/// <param name="Wheel">How far the wheel turned; up is positive.</param>
public readonly record struct PointerEvent(
    Vector2 Position, Vector2 Delta, Vector2 PressedAt, Graphic? Hit, float Wheel);

/// <summary>The kinds of things that a pointer does, and that happen to the object with the focus.</summary>
public enum PointerEventKind
{
    Down,
    Up,
    Click,
    BeginDrag,
    Drag,
    EndDrag,
    Enter,
    Exit,
    Wheel,

    /// <summary>A drag ends over the object.</summary>
    Drop,

    /// <summary>The object gets the focus.</summary>
    Select,
    Deselect,

    /// <summary>Once a frame while it has the focus.</summary>
    UpdateSelected,

    /// <summary>An arrow key while it has the focus.</summary>
    Move,

    /// <summary>Enter while it has the focus.</summary>
    Submit,
}

/// <summary>
/// A component that handles pointer events on its object. An event without a listener there bubbles up to the nearest
/// ancestor that has one.
/// </summary>
public interface IPointerListener
{
    bool ListensTo(PointerEventKind kind);

    void OnPointer(PointerEventKind kind, in PointerEvent e);
}
