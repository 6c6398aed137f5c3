namespace Hexbond.Engine.Binding;

/// <summary>A control that the player presses to make something happen.</summary>
public interface IClickable
{
    event Action? Clicked;

    bool Interactable { get; set; }
}
