namespace Hexbond.Simulation.Math;

public readonly partial struct F64
{
    public static F64 Min(F64 a, F64 b) => a < b ? a : b;

    public static F64 Max(F64 a, F64 b) => a > b ? a : b;

    /// <summary>Asks for the upper bound first: with crossed bounds a value above <paramref name="max"/> gives it.</summary>
    public static F64 Clamp(F64 a, F64 min, F64 max) => a > max ? max : Max(a, min);

    public static F64 Clamp01(F64 value) => Clamp(value, Zero, One);

    /// <summary>Goes on beyond both ends when <paramref name="t"/> does.</summary>
    public static F64 Lerp(F64 a, F64 b, F64 t) => a * (One - t) + b * t;

    public static F64 InverseLerp(F64 value1, F64 value2, F64 amount) =>
        value1 == value2 ? Zero : Clamp01((amount - value1) / (value2 - value1));

    public static F64 Repeat(F64 t, F64 length) => t - Floor(t / length) * length;

    /// <summary>The shorter way from one angle to another, in degrees; half a turn counts as positive.</summary>
    public static F64 DeltaAngle(F64 current, F64 target)
    {
        var delta = Repeat(target - current, 360);
        return delta > 180 ? delta - 360 : delta;
    }

    public static F64 MoveTowards(F64 current, F64 target, F64 maxDelta)
    {
        var way = target - current;
        return Abs(way) <= maxDelta ? target : current + Sign(way) * maxDelta;
    }

    public static F64 MoveTowardsAngle(F64 current, F64 target, F64 maxDelta) =>
        MoveTowards(current, current + DeltaAngle(current, target), maxDelta);

    public static bool Approximately(F64 a, F64 b) => Abs(a - b) < EN6;

    public static F64 RadToDeg(F64 a) => a * Rad2Deg;

    public static F64 DegToRad(F64 a) => a * Deg2Rad;

    /// <summary>Halves, rounding toward negative infinity where a division would round toward zero.</summary>
    public static F64 Div2(F64 a) => new(a.Raw >> 1);
}
