namespace Hexbond.Simulation.Battle.Behaviour.Graphs;

/// <summary>A world's idle graphs by name, each with the owner that it belongs to.</summary>
internal sealed class GraphOwnerPool(GraphTicker ticker, Action<GraphOwner> behaviourEnded)
{
    private const int MaxIdle = 10;

    private readonly Dictionary<string, Queue<GraphOwner>> _idle = [];

    /// <summary>The number of graphs that it has had.</summary>
    public int Count => _idle.Count;

    /// <summary>Makes one in advance.</summary>
    public void Prepare(GraphAsset asset) => Release(Create(asset));

    public GraphOwner Acquire(GraphAsset asset)
    {
        var idle = GetIdle(asset);

        // A graph can end in the middle of its own update, so one that was updated in this step may still be at work.
        return idle.TryPeek(out var owner) && owner.Graph.LastUpdateFrame < ticker.FrameCount
            ? idle.Dequeue()
            : Create(asset);
    }

    public void Release(GraphOwner owner)
    {
        var idle = GetIdle(owner.Asset);

        // One that has gone on with another graph does not come back.
        if (owner.Graph.Name != owner.Asset.Name || idle.Count == MaxIdle)
            return;

        owner.Graph.ForgetListeners();
        idle.Enqueue(owner);
    }

    /// <summary>Drops the idle graphs, and with them the units that they last ran for.</summary>
    public void ClearCache() => _idle.Clear();

    private GraphOwner Create(GraphAsset asset)
    {
        var owner = new GraphOwner(ticker, asset);
        owner.BehaviourEnded += behaviourEnded;
        return owner;
    }

    private Queue<GraphOwner> GetIdle(GraphAsset asset)
    {
        if (!_idle.TryGetValue(asset.Name, out var idle))
            _idle.Add(asset.Name, idle = []);
        return idle;
    }
}
