using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.StateMachines;

/// <summary>A state machine: it is in one state at a time, and ends when a state is done that leads nowhere.</summary>
public sealed class FSM : Graph
{
    private const int MostTransitions = 100;

    private readonly List<FSMState> _stateStack = [];
    private int _transitions;

    public FSMState? CurrentState { get; private set; }

    public FSMState? PreviousState { get; private set; }

    /// <returns>Whether the machine runs, and so is in the state now.</returns>
    public bool EnterState(FSMState state, TransitionCallMode callMode)
    {
        if (!IsRunning)
            return false;
        if (++_transitions > MostTransitions)
            throw new KeystoneException($"{Name} goes round in circles, from {CurrentState?.Tag} to {state.Tag}.");
        CurrentState?.Reset();
        if (CurrentState is not null && callMode == TransitionCallMode.Stacked)
            _stateStack.Add(CurrentState);
        if (callMode == TransitionCallMode.Clean)
            _stateStack.Clear();
        (PreviousState, CurrentState) = (CurrentState, state);
        state.Execute();
        return true;
    }

    /// <returns>The state of this name, which the machine has entered, or null.</returns>
    public FSMState? TriggerState(string name, TransitionCallMode callMode = TransitionCallMode.Normal) =>
        Nodes.FirstOrDefault(node => node.Tag == name) is FSMState state && EnterState(state, callMode) ? state : null;

    protected override void OnGraphStarted() => EnterState((FSMState)PrimeNode, TransitionCallMode.Normal);

    protected override void OnGraphUpdate()
    {
        _transitions = 0;
        var isBusyBeside = false;
        for (var i = 0; i < Nodes.Count; i++)
        {
            if (Nodes[i] is ConcurrentNode node)
                isBusyBeside |= node.Execute() == Status.Running;
        }

        CurrentState?.Execute();
        if (CurrentState is not { OutConnections.Count: 0, Status: not Status.Running })
            return;
        if (_stateStack is [.., var last])
        {
            _stateStack.RemoveAt(_stateStack.Count - 1);
            EnterState(last, TransitionCallMode.Normal);
        }
        else if (!isBusyBeside)
        {
            Stop(success: true);
        }
    }

    /// <summary>The state can still clean up.</summary>
    protected override void OnGraphStopping()
    {
        var state = CurrentState;
        CurrentState = null;
        state?.Tell(static state => state.Reset());
    }
}
