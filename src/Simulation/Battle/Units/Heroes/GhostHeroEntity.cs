namespace Hexbond.Simulation.Battle.Units.Heroes;

/// <summary>A copy of a hero that a buff lets fight for a while.</summary>
public abstract class GhostHeroEntity : HeroEntity;
