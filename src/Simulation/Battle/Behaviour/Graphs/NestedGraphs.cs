namespace Hexbond.Simulation.Battle.Behaviour.Graphs;

/// <summary>The copies of other graphs that a node runs; each is made when it is needed first.</summary>
internal sealed class NestedGraphs
{
    private readonly Dictionary<string, Graph> _instances = [];

    /// <returns>The node's copy of the graph, or null when there is none of this name.</returns>
    public Graph? Find(string name, Graph parent)
    {
        if (_instances.TryGetValue(name, out var instance))
            return instance;
        if (parent.World.Graphs.Find(name) is not { } asset)
            return null;
        for (var outer = parent; outer is not null; outer = outer.ParentGraph)
        {
            if (outer.Name == name)
                throw new KeystoneException($"{name} can't run inside of itself.");
        }

        instance = asset.CreateGraph(parent.Agent, parent);
        _instances.Add(name, instance);
        return instance;
    }
}
