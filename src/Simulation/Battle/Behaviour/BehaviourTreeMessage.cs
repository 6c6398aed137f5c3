namespace Hexbond.Simulation.Battle.Behaviour;

/// <summary>The value that a variable has when a state machine starts.</summary>
public readonly record struct BehaviourTreeMessage(string MessageKey, object Value);
