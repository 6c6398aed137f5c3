namespace Hexbond.Simulation.Battle.Behaviour.StateMachines;

/// <summary>Runs beside whatever state the machine is in.</summary>
public abstract class ConcurrentNode : FSMNode;
