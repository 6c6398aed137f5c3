namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Control;

/// <summary>Chooses the state machine that others run.</summary>
public sealed class SetFSM : SetBehaviourTree;
