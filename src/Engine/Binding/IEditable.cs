namespace Hexbond.Engine.Binding;

/// <summary>A control that shows a value and lets the player change it.</summary>
public interface IEditable<T>
{
    /// <summary>Raised when the player changed the value, not when code did.</summary>
    event Action<T>? Edited;

    T Value { get; set; }
}
