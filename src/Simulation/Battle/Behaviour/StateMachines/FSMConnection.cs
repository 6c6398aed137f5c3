using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.StateMachines;

/// <summary>A way from one state to another.</summary>
public sealed class FSMConnection(FSMState target) : Connection(target)
{
    /// <summary>When the way is taken. Without it that is as soon as the state is done.</summary>
    public ConditionTask? Condition { get; set; }

    public TransitionCallMode TransitionCallMode { get; set; }

    public void EnableCondition() => Condition?.Enable();

    public void DisableCondition() => Condition?.Disable();

    public void PerformTransition() => ((FSM)Target.Graph).EnterState((FSMState)Target, TransitionCallMode);

    /// <summary>Takes the way if it is open, and keeps that as its status.</summary>
    internal bool TakeIf(bool isOpen)
    {
        if (isOpen)
            PerformTransition();

        Status = isOpen ? Status.Success : Status.Failure;
        return isOpen;
    }
}

/// <summary>What becomes of the state that a machine leaves.</summary>
public enum TransitionCallMode
{
    Normal = 0,

    /// <summary>The machine comes back to it when the next state is done and leads nowhere.</summary>
    Stacked = 1,

    /// <summary>Neither this state nor an earlier one is come back to.</summary>
    Clean = 2,
}
