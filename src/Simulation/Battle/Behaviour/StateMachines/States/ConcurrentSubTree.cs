using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Trees;

namespace Hexbond.Simulation.Battle.Behaviour.StateMachines.States;

public sealed class ConcurrentSubTree : ConcurrentSubGraph
{
    public ConcurrentSubTree() => Nested = new NestedGraph(SubTree, typeof(BehaviourTree));

    /// <summary>The name of the tree.</summary>
    public BoundParameter<string> SubTree { get; } = new("");
}
