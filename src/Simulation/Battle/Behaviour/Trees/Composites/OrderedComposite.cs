using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Composites;

/// <summary>Runs its children one after the other until one of them decides.</summary>
/// <param name="deciding">The result that ends the row. Without it the row ends with the other one.</param>
public abstract class OrderedComposite(Status deciding) : BTNode
{
    private int _lastRunningNodeIndex;

    /// <summary>Whether every update begins with the first child again, instead of the one that was running.</summary>
    public bool Dynamic { get; set; }

    /// <summary>Whether the children are shuffled each time.</summary>
    public bool Random { get; set; }

    protected internal override void OnGraphStarted() => Shuffle();

    protected override Status OnExecute()
    {
        for (var i = Dynamic ? 0 : _lastRunningNodeIndex; i < OutConnections.Count; i++)
        {
            var status = OutConnections[i].Execute();
            if (status != Status.Running && status != deciding)
                continue;
            for (var later = i + 1; later <= _lastRunningNodeIndex; later++)
                OutConnections[later].Reset();
            if (status == Status.Running)
                _lastRunningNodeIndex = i;
            return status;
        }

        return deciding == Status.Failure ? Status.Success : Status.Failure;
    }

    protected override void OnReset()
    {
        _lastRunningNodeIndex = 0;
        if (Graph.IsRunning)
            Shuffle();
    }

    private void Shuffle()
    {
        if (Random)
            Graph.World.Random.Shuffle(OutConnections);
    }
}
