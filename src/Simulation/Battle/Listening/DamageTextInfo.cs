namespace Hexbond.Simulation.Battle.Listening;

/// <summary>A number that floats up from a hero.</summary>
public readonly record struct DamageTextInfo(
    int DamageValue, DamageTextType DamageTextType, DamageTextDir DamageTextDir, bool Crit = false);

/// <summary>The side of the hero on which a number floats up.</summary>
public enum DamageTextDir
{
    None = 0,
    Right = 1,
    Left = 2,
}

public enum DamageTextType
{
    AD = 0,
    AP = 1,
    Cure = 2,
    True = 3,
    Shield = 4,
}
