namespace Hexbond.Simulation.Battle.Listening;

public enum EffectType
{
    /// <summary>Spans from one unit to another.</summary>
    LinkEffect = 0,

    /// <summary>Flies to a unit.</summary>
    TraceEffect = 1,

    /// <summary>Stays at a point of the ground.</summary>
    FixedPointEffect = 2,

    /// <summary>Sits on a unit.</summary>
    NormalEffect = 3,

    Null = 4,
}
