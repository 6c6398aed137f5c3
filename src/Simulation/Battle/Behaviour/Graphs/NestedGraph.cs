using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Graphs;

/// <summary>Another graph that a node runs as a part of its own. The node has its own copy of it.</summary>
/// <param name="name">The name of the graph. Without one the node does without.</param>
/// <param name="type">The kind of graph that the node can run.</param>
public sealed class NestedGraph(BoundParameter<string> name, Type type)
{
    private readonly OrderedDictionary<string, Graph> _instances = [];

    public string Name => name.Value;

    public Type Type => type;

    /// <summary>The copy that was started last.</summary>
    public Graph? Current { get; private set; }

    /// <summary>Starts the graph, or lets it go on where it was paused.</summary>
    public void Start(Graph parent)
    {
        Current = Load(parent);
        Current?.StartGraph(UpdateMode.Manual);
    }

    /// <returns>What has come of the graph, or Optional when there is none.</returns>
    public Status Update()
    {
        Current?.UpdateGraph();
        return Current?.Status ?? Status.Optional;
    }

    public void Pause() => Current?.Pause();

    public void Resume() => Current?.Resume();

    /// <summary>Stops the graph, and others that the node has left paused.</summary>
    public void Stop(bool success = true)
    {
        foreach (var instance in _instances.Values)
            instance.Stop(success);
    }

    /// <summary>
    /// Makes the copy, if there is none yet. That is when the outer graph is made, unless a variable gives the name.
    /// </summary>
    internal Graph? Load(Graph parent)
    {
        if (_instances.TryGetValue(Name, out var instance))
            return instance;
        if (parent.World.Graphs.Find(Name) is not { } asset || asset.GraphType != type)
            return null;
        for (var outer = parent; outer is not null; outer = outer.ParentGraph)
        {
            if (outer.Name == Name)
                throw new KeystoneException($"{Name} can't run inside of itself.");
        }

        parent.Agent.HasMoreVariables |= parent.IsRunning;
        instance = asset.CreateGraph(parent.Agent, parent);
        _instances.Add(Name, instance);
        return instance;
    }
}
