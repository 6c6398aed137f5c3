using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.StateMachines.States;

/// <summary>Runs another graph beside the machine's states, from the machine's start on.</summary>
public abstract class ConcurrentSubGraph : ConcurrentNode
{
    public override int MaxOutConnections => 0;

    protected internal override void OnGraphStarted() => Nested!.Start(Graph);

    protected override Status OnExecute() => Nested!.Update();
}
