using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Control;

/// <summary>Lets a run go on with a state machine.</summary>
public sealed class SwitchFSM() : SwitchGraph(typeof(StateMachines.FSM))
{
    /// <summary>The name of the machine.</summary>
    public BoundParameter<string> Fsm => GraphName;
}
