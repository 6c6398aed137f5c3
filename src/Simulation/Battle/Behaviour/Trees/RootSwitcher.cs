using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees;

/// <summary>Makes the node with a tag the root of its tree.</summary>
public sealed class RootSwitcher : BTNode
{
    public string TargetNodeTag { get; set; } = "";

    public override int MaxOutConnections => 0;

    public override string? GetWarningOrError() => TargetNodeTag == "" ? "The targetNodeTag is missing." : null;

    protected override Status OnExecute()
    {
        foreach (var node in Graph.Nodes)
        {
            if (node.Tag != TargetNodeTag)
                continue;
            Graph.PrimeNode = node;
            return Status.Success;
        }

        return Fail();
    }
}
