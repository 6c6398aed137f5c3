using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.StateMachines;

/// <summary>A node of a state machine. Its tag is the name that the machine's file gives it.</summary>
public abstract class FSMNode : Node
{
    protected FSM FSM => (FSM)Graph;

    public override bool WaitsForFrame => OutConnections.Exists(
        connection => ((FSMConnection)connection).Condition is { WaitsForFrame: true });

    public FSMConnection[] GetTransitions() => [.. OutConnections.Cast<FSMConnection>()];

    protected void EnableConditions()
    {
        foreach (FSMConnection connection in OutConnections)
            connection.EnableCondition();
    }

    protected void DisableConditions()
    {
        foreach (FSMConnection connection in OutConnections)
            connection.DisableCondition();
    }
}
