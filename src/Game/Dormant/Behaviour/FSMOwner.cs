using Hexbond.Simulation.Battle.Behaviour.StateMachines;

namespace Hexbond.Game.Dormant.Behaviour;

/// <summary>Gives a scene object a state machine. A deep state is that of the innermost machine.</summary>
public sealed class FSMOwner() : GraphOwnerComponent(typeof(FSM))
{
    public string? CurrentRootStateName => Machine?.CurrentStateName;

    public string? PreviousRootStateName => Machine?.PreviousStateName;

    public string? CurrentDeepStateName => GetCurrentState()?.Tag;

    public string? PreviousDeepStateName => GetPreviousState()?.Tag;

    // A task can have switched the owner to a tree.
    private FSM? Machine => Graph as FSM;

    public FSMState? GetCurrentState(bool includeSubFSMs = true) => Machine?.GetCurrentState(includeSubFSMs);

    public FSMState? GetPreviousState(bool includeSubFSMs = true) => Machine?.GetPreviousState(includeSubFSMs);

    /// <returns>The state of this name, which the machine has entered, or null.</returns>
    public FSMState? TriggerState(string name, TransitionCallMode callMode = TransitionCallMode.Normal) =>
        Machine?.TriggerState(name, callMode);

    public string[] GetStateNames() => Machine?.GetStateNames() ?? [];
}
