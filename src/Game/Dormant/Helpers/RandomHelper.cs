using System.Buffers.Binary;

namespace Hexbond.Game.Dormant.Helpers;

/// <summary>
/// Draws and weighted picks for what no battle depends on. They extend a generator, so that a test can seed it;
/// <see cref="Random.Shared"/> serves everybody else.
/// </summary>
public static class RandomHelper
{
    private const int FloatSteps = 1_000_000;

    /// <summary>Never negative.</summary>
    public static int RandInt32(this Random random) => random.Next();

    public static uint RandUInt32(this Random random) => (uint)random.Next();

    public static long RandInt64(this Random random)
    {
        Span<byte> bytes = stackalloc byte[sizeof(long)];
        random.NextBytes(bytes);
        return BinaryPrimitives.ReadInt64LittleEndian(bytes);
    }

    public static ulong RandUInt64(this Random random) => (ulong)random.RandInt64();

    /// <summary>The upper bound is exclusive.</summary>
    public static int RandomNumber(this Random random, int lower, int upper) => random.Next(lower, upper);

    /// <summary>From 1 to n, both included.</summary>
    public static int Rand(this Random random, int n) => random.Next(n) + 1;

    public static bool RandomBool(this Random random) => random.Next(2) == 0;

    /// <summary>From 0 to 0.999999, in millionths.</summary>
    public static float RandFloat01(this Random random) => random.Next(FloatSteps) / (float)FloatSteps;

    /// <summary>The upper bound is exclusive.</summary>
    public static long NextLong(this Random random, long minValue, long maxValue) => maxValue < minValue
        ? throw new ArgumentException("minValue is great than maxValue", nameof(minValue))
        : minValue + (long)(random.NextDouble() * (maxValue - minValue));

    /// <summary>So many distinct values of at least min and below max, in the order in which they were drawn.</summary>
    public static int[] GetRandoms(this Random random, int sum, int min, int max)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(sum, Math.Max(0, (long)max - min));
        var values = new int[sum];
        HashSet<int> drawn = [];
        while (drawn.Count < sum)
        {
            var value = random.RandomNumber(min, max);
            if (drawn.Add(value))
                values[drawn.Count - 1] = value;
        }

        return values;
    }

    /// <summary>An index, as likely as its weight; -1 when no weight is above 0.</summary>
    public static int RandomByWeight(this Random random, int[] weights) =>
        IndexReaching(weights.Select(weight => (long)weight), random.Rand(weights.Sum()));

    /// <summary>
    /// An index, as likely as its weight; a single weight wins without a draw. What the sum lacks to the minimum is
    /// the weight of -1.
    /// </summary>
    public static int RandomByWeight(this Random random, List<int> weights, int weightRandomMinVal = 0) =>
        weights.Count < 2
            ? weights.Count - 1
            : IndexReaching(
                weights.Select(weight => (long)weight), random.Rand(Math.Max(weights.Sum(), weightRandomMinVal)));

    /// <summary>An index, as likely as its weight; a single weight wins without a draw.</summary>
    public static int RandomByWeight(this Random random, List<long> weights) =>
        weights.Count < 2 ? weights.Count - 1 : IndexReaching(weights, random.NextLong(1, weights.Sum() + 1));

    /// <summary>Fills a list with a run of consecutive elements, which wraps round the end of the source.</summary>
    /// <returns>False, with nothing changed, for a missing list or a negative count.</returns>
    public static bool GetRandListByCount<T>(this Random random, List<T>? sourceList, List<T>? destList, int randCount)
    {
        if (sourceList is null || destList is null || randCount < 0)
            return false;
        destList.Clear();
        var start = randCount > 0 && sourceList.Count > randCount ? random.RandomNumber(0, sourceList.Count - 1) : 0;
        for (var i = 0; i < Math.Min(randCount, sourceList.Count); i++)
            destList.Add(sourceList[(start + i) % sourceList.Count]);
        return true;
    }

    private static int IndexReaching(IEnumerable<long> weights, long draw)
    {
        foreach (var (index, weight) in weights.Index())
        {
            if ((draw -= weight) <= 0)
                return index;
        }

        return -1;
    }
}
