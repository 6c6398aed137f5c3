using Hexbond.Engine.Binding;

namespace Hexbond.Engine.UI.Controls;

/// <summary>Does something when it is clicked.</summary>
public class Button : Pressable, IClickable
{
    public event Action? Clicked;

    public override void Press() => Clicked?.Invoke();
}
