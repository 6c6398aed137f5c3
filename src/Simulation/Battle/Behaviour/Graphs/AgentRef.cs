namespace Hexbond.Simulation.Battle.Behaviour.Graphs;

/// <summary>
/// Whom a task acts on: the run of a number, or an object of the stage, which need not have a graph. With neither it is
/// the graph's own owner.
/// </summary>
internal readonly record struct AgentRef(int Id, object? SceneObject = null)
{
    /// <returns>The owner, or null if its run has ended or the object has none.</returns>
    public GraphOwner? FindOwner(Graph graph)
    {
        if (SceneObject is not null)
            return graph.Ticker.OwnerOfSceneObject?.Invoke(SceneObject);

        return Id == 0 ? graph.Agent : graph.Ticker.FindOwner(Id);
    }

    /// <summary>The same for everything that acts on one scene object or run, however it names it.</summary>
    public AgentRef Resolve(Graph graph)
    {
        if (SceneObject is not null)
            return new(0, SceneObject);

        var owner = FindOwner(graph) ?? graph.Agent;
        return owner.SceneObject is null ? new(owner.Id) : new(0, owner.SceneObject);
    }
}
