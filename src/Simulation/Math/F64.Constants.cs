namespace Hexbond.Simulation.Math;

public readonly partial struct F64
{
    public static readonly F64 EN1 = One / 10;
    public static readonly F64 EN2 = One / 100;
    public static readonly F64 EN3 = One / 1000;
    public static readonly F64 EN4 = One / 10000;
    public static readonly F64 EN5 = One / 100000;
    public static readonly F64 EN6 = One / 1000000;
    public static readonly F64 EN7 = One / 10000000;
    public static readonly F64 EN8 = One / 100000000;
    public static readonly F64 Epsilon = EN3;

    // Markers: ordinary values that only the predicates below treat as special.
    public static readonly F64 HugeValue = new(100000000);
    public static readonly F64 PositiveInfinity = new(long.MaxValue);
    public static readonly F64 NegativeInfinity = new(-long.MaxValue);
    public static readonly F64 NaN = new(long.MinValue);

    public static readonly F64 Deg2Rad = Pi / new F64(180);
    public static readonly F64 Rad2Deg = new F64(180) / Pi;
    public static readonly F64 Infinity = new(long.MaxValue);

    public static F64 Neg1 => new(-OneRaw);
    public static F64 Zero => new(0L);
    public static F64 Half => new(HalfRaw);
    public static F64 One => new(OneRaw);
    public static F64 Two => new(2 * OneRaw);
    public static F64 Pi => new(0x3243F6A89);
    public static F64 Pi2 => new(0x6487ED511);
    public static F64 PiHalf => new(0x1921FB544);
    public static F64 E => new(0x2B7E15163);
    public static F64 MinValue => new(long.MinValue);
    public static F64 MaxValue => new(long.MaxValue);

    public static bool IsNaN(F64 value) => value == NaN;

    public static bool IsPositiveInfinity(F64 value) => value == PositiveInfinity;

    public static bool IsInfinity(F64 value) => value == NegativeInfinity || value == PositiveInfinity;

    public static bool IsHugeValue(F64 value) => value == HugeValue;

    public static bool IsAbsHugeValue(F64 value) => value == HugeValue || value == -HugeValue;
}
