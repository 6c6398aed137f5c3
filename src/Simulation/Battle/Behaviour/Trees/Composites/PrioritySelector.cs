using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Composites;

/// <summary>Tries its children in the order of how much they are wanted when it starts, until one succeeds.</summary>
public sealed class PrioritySelector : BTNode
{
    private readonly List<int> _orderedConnections = [];

    /// <summary>How much each child is wanted, in the order of the children.</summary>
    public List<Desire> Desires { get; } = [];

    public override string? GetWarningOrError() =>
        Desires.Count == OutConnections.Count ? null : "Each child needs one of the desires.";

    protected override Status OnExecute()
    {
        if (Status == Status.Resting)
            Order();
        foreach (var child in _orderedConnections)
        {
            var status = OutConnections[child].Execute();
            if (status is Status.Success or Status.Running)
                return status;
        }

        return Status.Failure;
    }

    // The most wanted first; of two that are wanted equally, the later one.
    private void Order()
    {
        _orderedConnections.Clear();
        for (var child = 0; child < OutConnections.Count; child++)
        {
            var place = 0;
            while (place < child && Desires[_orderedConnections[place]].Utility > Desires[child].Utility)
                place++;
            _orderedConnections.Insert(place, child);
        }
    }
}
