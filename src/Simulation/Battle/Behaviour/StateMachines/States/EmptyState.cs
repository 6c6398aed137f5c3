namespace Hexbond.Simulation.Battle.Behaviour.StateMachines.States;

/// <summary>Only leads on, at once if it can.</summary>
public sealed class EmptyState : FSMState
{
    protected override void OnEnter()
    {
        Finish();
        CheckTransitions();
    }
}
