namespace Hexbond.Simulation.Battle.Units.Heroes;

/// <summary>Keeps the place of the hero's birth among its abilities; heroes are simply there.</summary>
public sealed class HeroBornComponent : HeroComponent;
