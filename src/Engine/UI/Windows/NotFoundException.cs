namespace Hexbond.Engine.UI.Windows;

/// <summary>A scene object or window that is needed isn't there.</summary>
public sealed class NotFoundException(string message = "", Exception? inner = null) : Exception(message, inner)
{
    public NotFoundException(Exception inner) : this("", inner) { }
}
