namespace Hexbond.Simulation.Battle.LineUps;

/// <summary>What a ghost has on top of a hero.</summary>
/// <param name="Material">The look that replaces the hero's own.</param>
/// <param name="BulletId">The bullet that it leaves behind.</param>
public sealed record GhostHeroData(int Material, int BulletId);
