namespace Hexbond.Game.Dormant.Android;

/// <summary>The way to Java on Android. Other platforms have none.</summary>
public interface IJavaBridge
{
    /// <summary>Calls a class's constructor without arguments.</summary>
    IJavaObject? CreateObject(string className);

    IJavaObject? GetStaticField(string className, string fieldName);
}

/// <summary>An object on the Java side.</summary>
public interface IJavaObject
{
    /// <returns>The method's result; null if it has none.</returns>
    object? Call(string methodName, object?[] args);
}

/// <summary>An exception that the Java side has raised.</summary>
public sealed class JavaException(string message) : Exception(message);
