namespace Hexbond.Simulation.Battle.Listening;

/// <summary>Stands in where nobody watches.</summary>
internal sealed class SilentListener : IBattleListener;
