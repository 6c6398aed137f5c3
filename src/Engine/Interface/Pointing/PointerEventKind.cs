namespace Hexbond.Engine.Interface.Pointing;

/// <summary>The kinds of things that a pointer does.</summary>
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
}
