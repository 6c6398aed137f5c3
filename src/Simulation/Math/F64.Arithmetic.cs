namespace Hexbond.Simulation.Math;

public readonly partial struct F64
{
    public static F64 operator +(F64 a, F64 b) => new(a.Raw + b.Raw);

    public static F64 operator +(F64 a, int b) => a + new F64(b);

    public static F64 operator +(int a, F64 b) => new F64(a) + b;

    public static F64 operator -(F64 a, F64 b) => new(a.Raw - b.Raw);

    public static F64 operator -(F64 a, int b) => a - new F64(b);

    public static F64 operator -(int a, F64 b) => new F64(a) - b;

    public static F64 operator -(F64 a) => new(-a.Raw);

    public static F64 operator ++(F64 a) => new(a.Raw + OneRaw);

    public static F64 operator --(F64 a) => new(a.Raw - OneRaw);

    /// <summary>The exact product, rounded toward negative infinity.</summary>
    public static F64 operator *(F64 a, F64 b)
    {
        var aFraction = (ulong)(a.Raw & FractionMask);
        var bFraction = (ulong)(b.Raw & FractionMask);
        return new(
            (a.Raw >> FractionBits) * b.Raw
            + (long)aFraction * (b.Raw >> FractionBits)
            + (long)((aFraction * bFraction) >> FractionBits));
    }

    public static F64 operator *(F64 a, int b) => new(a.Raw * b);

    public static F64 operator *(int a, F64 b) => new(a * b.Raw);

    /// <summary>
    /// The exact quotient, rounded toward zero. From a magnitude of 2^32 on (and for a divisor of zero) it is
    /// <see cref="MaxValue"/>, whatever the signs.
    /// </summary>
    public static F64 operator /(F64 a, F64 b)
    {
        var dividend = Magnitude(a.Raw);
        var divisor = Magnitude(b.Raw);
        if (dividend >> FractionBits >= divisor)
            return MaxValue;

        var quotient = (long)(ulong)(((UInt128)dividend << FractionBits) / divisor);
        return new((a.Raw ^ b.Raw) < 0 ? -quotient : quotient);
    }

    public static F64 operator /(F64 a, int b) => new(Quotient(a.Raw, b));

    public static F64 operator /(int a, F64 b) => new F64(a) / b;

    public static F64 operator %(F64 a, F64 b) => new(Remainder(a.Raw, b.Raw));

    public static F64 operator %(F64 a, int b) => a % new F64(b);

    public static F64 operator %(int a, F64 b) => new F64(a) % b;

    public static F64 Ratio(int a, int b) => new(Quotient((long)a << FractionBits, b));

    public static F64 Ratio10(int a) => Ratio(a, 10);

    public static F64 Ratio100(int a) => Ratio(a, 100);

    public static F64 Ratio1000(int a) => Ratio(a, 1000);

    private static ulong Magnitude(long raw) => (ulong)(raw < 0 ? -raw : raw);

    // The machine traps on the smallest value divided by -1, where the result has to wrap.
    private static long Quotient(long a, int b) => b switch { 0 => 0, -1 => -a, _ => a / b };

    private static long Remainder(long a, long b) => b switch { 0 => a, -1 => 0, _ => a % b };
}
