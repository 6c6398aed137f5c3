using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.StateMachines.States;

public sealed class ConcurrentSubFSM : ConcurrentSubGraph
{
    public ConcurrentSubFSM() => Nested = new NestedGraph(SubFSM, typeof(FSM));

    /// <summary>The name of the other machine.</summary>
    public BoundParameter<string> SubFSM { get; } = new("");
}
