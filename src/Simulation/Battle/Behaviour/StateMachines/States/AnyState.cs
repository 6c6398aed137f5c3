using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.StateMachines.States;

/// <summary>Leads on from whatever state the machine is in.</summary>
public sealed class AnyState : ConcurrentNode
{
    /// <summary>Whether it leaves a state alone that it would only start anew.</summary>
    public bool DontRetriggerStates { get; set; }

    protected internal override void OnGraphStarted() => EnableConditions();

    protected override Status OnExecute()
    {
        if (OutConnections.Count == 0)
            return Status.Resting;
        foreach (FSMConnection connection in OutConnections)
        {
            if (!connection.IsActive || connection.Condition is not { } condition || IsRetrigger(connection.Target))
                continue;
            if (connection.TakeIf(condition.Check()))
                break;
        }

        return Status.Running;
    }

    protected override void OnReset() => DisableConditions();

    private bool IsRetrigger(Node target) =>
        DontRetriggerStates && target == FSM.CurrentState && target.Status == Status.Running;
}
