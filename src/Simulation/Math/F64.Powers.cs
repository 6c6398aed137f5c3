using System.Numerics;

namespace Hexbond.Simulation.Math;

public readonly partial struct F64
{
    /// <summary>Half the root of a half, with 31 bits after the point.</summary>
    private const long HalfOfSqrtHalf = 759250125;

    /// <summary>The square root, rounded down after 31 significant bits; 0 for zero and below.</summary>
    public static F64 Sqrt(F64 a)
    {
        if (a.Raw <= 0)
            return Zero;

        var (root, halfShift) = NormalizedRoot(a.Raw);
        return new(Shift(root, 16 - halfShift));
    }

    /// <summary>The square root, rounded down after its last bit.</summary>
    public static F64 SqrtPrecise(F64 a)
    {
        if (a.Raw <= 0)
            return Zero;

        var square = (UInt128)a.Raw << FractionBits;
        var estimate = (ulong)Sqrt(a).Raw;
        var root = (estimate + (ulong)(square / estimate)) / 2;
        return new((long)((UInt128)root * root > square ? root - 1 : root));
    }

    /// <summary>One over the square root; 0 for zero and below.</summary>
    public static F64 RSqrt(F64 a)
    {
        if (a.Raw <= 0)
            return Zero;

        var (root, halfShift) = NormalizedRoot(a.Raw);
        return new(Shift((1L << 62) / root, halfShift - 14));
    }

    /// <summary>One over the number, held within the range; 0 for zero and the smallest value.</summary>
    public static F64 Rcp(F64 a)
    {
        if (a.Raw is 0 or long.MinValue)
            return Zero;

        var divisor = Magnitude(a.Raw);
        if (divisor <= 2)
            return a.Raw > 0 ? MaxValue : MinValue;

        // 2^64 / divisor, without a number of 65 bits.
        var quotient = (long)((0 - divisor) / divisor + 1);
        return new(a.Raw < 0 ? -quotient : quotient);
    }

    /// <summary>Multiplies by the reciprocal: 0 for a divisor of zero, and less exact than the operator.</summary>
    public static F64 Div(F64 a, F64 b) => a * Rcp(b);

    /// <summary>
    /// Shifts the number up by an even count of bits, into [2^61, 2^63), and takes the whole root of that.
    /// </summary>
    private static (long Root, int HalfShift) NormalizedRoot(long raw)
    {
        var halfShift = (BitOperations.LeadingZeroCount((ulong)raw) - 1) >> 1;
        var number = raw << (2 * halfShift);

        // A polynomial finds the first 16 bits of the root, and one step of Newton's method doubles them.
        var odd = number >> 62 == 0;
        var x = (odd ? number << 1 : number) >> 31 & int.MaxValue;
        var estimate = Horner(-43774541, x, 191297154);
        estimate = Horner(estimate, x, -513316654);
        estimate = Horner(estimate, x, 2144741425);
        estimate = Horner(estimate, x, 4295021384);
        estimate = odd ? estimate * HalfOfSqrtHalf >> 31 : estimate >> 1;

        var root = (estimate + number / estimate) >> 1;
        return ((ulong)(root * root) > (ulong)number ? root - 1 : root, halfShift);
    }

    private static long Shift(long number, int left) => left >= 0 ? number << left : number >> -left;

    /// <summary>
    /// One step through a polynomial, from its highest coefficient down. <paramref name="x"/> lies in [0, 1] and
    /// has 31 bits after the point, so that the product of two numbers up to one still fits.
    /// </summary>
    private static long Horner(long sum, long x, long coefficient) => ((sum * x) >> 31) + coefficient;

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
