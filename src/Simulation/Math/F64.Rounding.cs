using Hexbond.Simulation.Logging;

namespace Hexbond.Simulation.Math;

public readonly partial struct F64
{
    public static F64 Floor(F64 a) => new(a.Raw & ~FractionMask);

    public static F64 Ceil(F64 a) => new((a.Raw + FractionMask) & ~FractionMask);

    /// <summary>The nearest whole number; halves go up, also below zero.</summary>
    public static F64 Round(F64 a) => new((a.Raw + HalfRaw) & ~FractionMask);

    public static int FloorToInt(F64 a) => (int)(a.Raw >> FractionBits);

    public static int CeilToInt(F64 a) => (int)((a.Raw + FractionMask) >> FractionBits);

    public static int RoundToInt(F64 a) => (int)((a.Raw + HalfRaw) >> FractionBits);

    public static F64 Fract(F64 a) => new(a.Raw & FractionMask);

    public static F64 Abs(F64 a) => new(a.Raw < 0 ? -a.Raw : a.Raw);

    public static F64 Nabs(F64 a) => new(a.Raw < 0 ? a.Raw : -a.Raw);

    public static int Sign(F64 a) => long.Sign(a.Raw);

    /// <summary>Lets every value through, and reports one that has reached the upper limit.</summary>
    public static F64 Ceiling(F64 value)
    {
        if (IsPositiveInfinity(value))
            SimulationLog.Listener?.Error("ERROR :超过上限，找开发解决 ");
        return value;
    }
}
