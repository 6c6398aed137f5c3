namespace Hexbond.Simulation.Battle.Listening;

/// <summary>A number that floats up from a hero.</summary>
public readonly record struct DamageTextInfo(
    int DamageValue, DamageTextType DamageTextType, DamageTextDir DamageTextDir, bool Crit = false);
