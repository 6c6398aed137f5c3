using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.StateMachines;

/// <summary>A state machine: it is in one state at a time, and ends when a state is done that leads nowhere.</summary>
public sealed class FSM : Graph
{
    private const int MaxTransitionDepth = 100;

    private readonly List<FSMState> _stateStack = [];

    // States that lead on at once do so inside of the call that enters them.
    [KeptBetweenRuns]
    private int _transitionDepth;

    [field: KeptBetweenRuns]
    public event Action<FSMState>? OnStateEnter;

    /// <summary>Follows every update after which the current state still runs.</summary>
    [field: KeptBetweenRuns]
    public event Action<FSMState>? OnStateUpdate;

    [field: KeptBetweenRuns]
    public event Action<FSMState>? OnStateExit;

    /// <summary>Names the new state, just before <see cref="OnStateEnter"/> does.</summary>
    [field: KeptBetweenRuns]
    public event Action<FSMState>? OnStateTransition;

    public FSMState? CurrentState { get; private set; }

    public FSMState? PreviousState { get; private set; }

    public string? CurrentStateName => CurrentState?.Tag;

    public string? PreviousStateName => PreviousState?.Tag;

    /// <summary>The machine that the current state runs, if it runs one.</summary>
    private FSM? SubMachine => CurrentState?.Nested?.Current as FSM;

    /// <summary>The current state, or that of the innermost machine that runs in it.</summary>
    public FSMState? GetCurrentState(bool includeSubFSMs = true) =>
        (includeSubFSMs ? SubMachine?.GetCurrentState() : null) ?? CurrentState;

    /// <summary>The state that was left last, by the innermost machine that has left one.</summary>
    public FSMState? GetPreviousState(bool includeSubFSMs = true) =>
        (includeSubFSMs ? SubMachine?.GetPreviousState() : null) ?? PreviousState;

    public FSMState? GetStateWithName(string name) => Nodes.FirstOrDefault(node => node.Tag == name) as FSMState;

    public string[] GetStateNames() => [.. Nodes.OfType<FSMState>().Select(state => state.Tag)];

    /// <summary>The state that the machine will come back to, or null.</summary>
    public FSMState? PeekStack() => _stateStack is [.., var last] ? last : null;

    /// <returns>Whether the machine runs, and so is in the state now.</returns>
    public bool EnterState(FSMState state, TransitionCallMode callMode)
    {
        if (!IsRunning)
            return false;
        if (_transitionDepth == MaxTransitionDepth)
            throw new KeystoneException($"{Name} goes round in circles, from {CurrentState?.Tag} to {state.Tag}.");

        _transitionDepth++;
        try
        {
            return ChangeState(state, callMode);
        }
        finally
        {
            _transitionDepth--;
        }
    }

    /// <returns>The state of this name, which the machine has entered, or null.</returns>
    public FSMState? TriggerState(string name, TransitionCallMode callMode = TransitionCallMode.Normal) =>
        GetStateWithName(name) is { } state && EnterState(state, callMode) ? state : null;

    internal override void ForgetListeners() => OnStateEnter = OnStateUpdate = OnStateExit = OnStateTransition = null;

    protected override void OnGraphStarted() => EnterState((FSMState)PrimeNode, TransitionCallMode.Normal);

    protected override void OnGraphUpdate()
    {
        var isBusyBeside = false;
        for (var i = 0; i < Nodes.Count; i++)
        {
            if (Nodes[i] is ConcurrentNode node)
                isBusyBeside |= node.Execute() == Status.Running;
        }

        CurrentState?.Execute();
        if (CurrentState is { Status: Status.Running } running)
            OnStateUpdate?.Invoke(running);

        if (CurrentState is not { OutConnections.Count: 0, Status: not Status.Running })
            return;
        if (PeekStack() is { } last)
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
        CurrentState = PreviousState = null;
        _stateStack.Clear();
        if (state is null)
            return;

        OnStateExit?.Invoke(state);
        state.Tell(static state => state.Reset(recursively: false));
    }

    private bool ChangeState(FSMState state, TransitionCallMode callMode)
    {
        if (CurrentState is { } former)
        {
            OnStateExit?.Invoke(former);
            former.Reset(recursively: false);

            // Its last act may have ended the machine.
            if (!IsRunning)
                return false;
            if (callMode == TransitionCallMode.Stacked)
                _stateStack.Add(former);
        }

        if (callMode == TransitionCallMode.Clean)
            _stateStack.Clear();
        (PreviousState, CurrentState) = (CurrentState, state);
        OnStateTransition?.Invoke(state);
        OnStateEnter?.Invoke(state);
        state.Execute();
        return true;
    }
}
