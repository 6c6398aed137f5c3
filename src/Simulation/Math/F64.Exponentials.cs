using System.Numerics;

namespace Hexbond.Simulation.Math;

public readonly partial struct F64
{
    private static F64 Log2E => new(6196328018L);
    private static F64 Ln2 => new(2977044471L);

    /// <summary>Two to the power; <see cref="MaxValue"/> from 31 on, 0 from -32 down.</summary>
    public static F64 Exp2(F64 a)
    {
        if (a >= 31)
            return MaxValue;
        if (a <= -32)
            return Zero;

        var x = (a.Raw & FractionMask) >> 1;
        var sum = Horner(89043, x, 627479);
        sum = Horner(sum, x, 5750554);
        sum = Horner(sum, x, 41301092);
        sum = Horner(sum, x, 238389752);
        sum = Horner(sum, x, 1031764902);
        sum = Horner(sum, x, 2977044473);
        return new(Shift(Horner(sum, x, OneRaw), FloorToInt(a)));
    }

    /// <summary>Held within the exponents that matter, so that the product cannot wrap.</summary>
    public static F64 Exp(F64 a) => Exp2(Clamp(a, -32, 32) * Log2E);

    /// <summary>The logarithm to base two; 0 for zero and below.</summary>
    public static F64 Log2(F64 a)
    {
        if (a.Raw <= 0)
            return Zero;

        var zeros = BitOperations.LeadingZeroCount((ulong)a.Raw);
        var x = (a.Raw << zeros & long.MaxValue) >> 32;
        var sum = Horner(12310224, x, -81716099);
        sum = Horner(sum, x, 254090182);
        sum = Horner(sum, x, -507357874);
        sum = Horner(sum, x, 766981226);
        sum = Horner(sum, x, -996841892);
        sum = Horner(sum, x, 1232190654);
        sum = Horner(sum, x, -1548245281);
        sum = Horner(sum, x, 2065390885);
        sum = Horner(sum, x, -3098162739);
        sum = Horner(sum, x, 6196328013);
        return new(Horner(sum, x, (31L - zeros) << FractionBits));
    }

    public static F64 Log(F64 a) => Log2(a) * Ln2;

    /// <summary>0 for a base of zero and below, whatever the exponent.</summary>
    public static F64 Pow(F64 a, F64 b) => a.Raw <= 0 ? Zero : Exp(b * Log(a));
}
