namespace Hexbond.Simulation.Math;

// Draws in floating point. A battle takes only the spread of its damage from them.
public sealed partial class LRandom
{
    private const double FullRange = 4294967296;

    /// <summary>A number between the bounds, in steps of a thousandth.</summary>
    public F64 Next(float minValue, float maxValue)
    {
        var (low, high) = Ordered(Steps(minValue), Steps(maxValue));
        return F64.Floor((high - low + 1) * NextFP() + low) / StepsPerUnit;
    }

    public float NextFloat() => (float)NextDouble();

    public float NextFloat(bool includeOne) => (float)NextDouble(includeOne);

    public float NextFloatPositive() => (float)NextDoublePositive();

    /// <summary>From 0 to below 1.</summary>
    public double NextDouble() => genrand_int32() / FullRange;

    public double NextDouble(bool includeOne) => includeOne ? genrand_real1() : NextDouble();

    /// <summary>Between 0 and 1, neither included.</summary>
    public double NextDoublePositive() => (genrand_int32() + 0.5) / FullRange;

    /// <summary>From 0 to below 1, with all the bits that a double holds.</summary>
    public double Next53BitRes() => ((genrand_int32() >> 5) * 67108864.0 + (genrand_int32() >> 6)) / 9007199254740992.0;

    /// <summary>From 0 to 1, both included.</summary>
    public double genrand_real1() => genrand_int32() * (1 / (FullRange - 1));

    public double genrand_real2() => NextDouble();

    public double genrand_real3() => NextDoublePositive();

    public double genrand_res53() => Next53BitRes();

    // The cast saturates, and only the infinity needs a word: it counts as the smallest value.
    private static int Steps(float bound)
    {
        var steps = bound * StepsPerUnit;
        return float.IsPositiveInfinity(steps) ? int.MinValue : (int)steps;
    }
}
