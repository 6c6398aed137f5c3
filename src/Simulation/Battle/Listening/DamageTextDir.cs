namespace Hexbond.Simulation.Battle.Listening;

/// <summary>The side of the hero on which a number floats up.</summary>
public enum DamageTextDir
{
    None = 0,
    Right = 1,
    Left = 2,
}
