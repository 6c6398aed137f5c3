namespace Hexbond.Engine.Interface.Pointing;

/// <summary>
/// A component that wants to know what the pointer does on its object. What nobody there listens to goes to the
/// nearest object above that does.
/// </summary>
public interface IPointerListener
{
    bool ListensTo(PointerEventKind kind);

    void OnPointer(PointerEventKind kind, in PointerEvent e);
}
