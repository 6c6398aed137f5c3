namespace Hexbond.Engine.Input;

public enum PointerButton
{
    Left,
    Right,
    Middle,
}
