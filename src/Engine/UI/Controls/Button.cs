using Hexbond.Engine.Binding;

namespace Hexbond.Engine.UI.Controls;

public class Button : Pressable, IClickable
{
    public event Action? Clicked;

    public override void Press() => Clicked?.Invoke();
}
