namespace Hexbond.Simulation.Battle.Behaviour.Graphs;

/// <summary>Something that a graph, or the code around it, tells a running graph.</summary>
public readonly record struct GraphEvent(
    string Name, object? Value = null, object? Sender = null, IEventRouter? Receiver = null);
