namespace Hexbond.Engine.Binding;

/// <summary>One request to a view: what it is about, and how the view says that it is done.</summary>
public sealed record Interaction<T>(T Payload, Action Answer);
