namespace Hexbond.Engine.Scenes;

/// <summary>
/// Marks a settable property of a component as run-time state: copies of a template don't take it over.
/// On a component's class it means that no layout can name it, which leaves its name to another.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Class)]
public sealed class NotAuthoredAttribute : Attribute;
