using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees;

/// <summary>Changes when or how its one child runs, or what the child's result means.</summary>
public abstract class BTDecorator : BTNode
{
    public override int MaxOutConnections => 1;

    protected override Status OnExecute() =>
        OutConnections.Count == 0 ? Status.Optional : OnExecute(OutConnections[0]);

    protected abstract Status OnExecute(Connection child);
}
