namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Time;

/// <summary>Never ends.</summary>
public sealed class RunForever : ActionTask;
