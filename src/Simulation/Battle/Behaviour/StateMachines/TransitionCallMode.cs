namespace Hexbond.Simulation.Battle.Behaviour.StateMachines;

/// <summary>What becomes of the state that a machine leaves.</summary>
public enum TransitionCallMode
{
    Normal = 0,

    /// <summary>The machine comes back to it when the next state is done and leads nowhere.</summary>
    Stacked = 1,

    /// <summary>Neither this state nor an earlier one is come back to.</summary>
    Clean = 2,
}
