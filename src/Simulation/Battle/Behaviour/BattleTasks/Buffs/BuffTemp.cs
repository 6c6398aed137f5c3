namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Buffs;

/// <summary>A buff that does nothing until its tree is stopped: what a new one starts from.</summary>
public sealed class BuffTemp : BaseBuffAction;
