using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.StateMachines;

/// <summary>A way from one state to another.</summary>
public sealed class FSMConnection(FSMState target) : Connection(target)
{
    /// <summary>When the way is taken. Without it that is as soon as the state is done.</summary>
    public ConditionTask? Condition { get; set; }

    public TransitionCallMode TransitionCallMode { get; set; }

    public void PerformTransition() => ((FSM)Target.Graph).EnterState((FSMState)Target, TransitionCallMode);
}
