namespace Hexbond.Simulation.Math;

public sealed partial class LRandom
{
    private const int StepsPerUnit = 1000;

    public static int MaxRandomInt => MAX_RAND_INT;

    /// <summary>A number from 0 to 1, both included.</summary>
    public F64 value => NextFP();

    /// <summary>A point of the cube from 0 to 1, not of a sphere.</summary>
    public Vector3d insideUnitSphere => new(value, value, value);

    /// <summary>A direction between the three positive axes.</summary>
    public Vector3d onsideUnitSphere => insideUnitSphere.normalized;

    /// <summary>A whole number from 0 to <see cref="MaxRandomInt"/>, both included.</summary>
    public int Next() => (int)(genrand_int32() >> 1);

    public int genrand_int31() => Next();

    public int CallNext() => Next();

    /// <summary>
    /// A whole number from the lower bound to below the upper one, whichever comes first. Equal bounds give the
    /// bound plus the whole draw.
    /// </summary>
    public int Next(int minValue, int maxValue)
    {
        var (low, high) = Ordered(minValue, maxValue);
        var draw = Next();
        return low + (low == high ? draw : draw % (high - low));
    }

    public int Range(int minValue, int maxValue) => Next(minValue, maxValue);

    /// <summary>A number from 0 to 1, both included.</summary>
    public F64 NextFP() => new F64(Next()) / MAX_RAND_INT;

    /// <summary>A whole number from the lower bound to the upper one, both included.</summary>
    public F64 Next(F64 minValue, F64 maxValue)
    {
        var (low, high) = Ordered(minValue, maxValue);
        return F64.Floor((high - low + 1) * NextFP() + low);
    }

    public F64 Range(F64 minValue, F64 maxValue) => Next(minValue, maxValue);

    /// <summary>A number between the bounds, in steps of a thousandth.</summary>
    public F64 NextF64(F64 minValue, F64 maxValue) =>
        Next(minValue * StepsPerUnit, maxValue * StepsPerUnit) / StepsPerUnit;

    private static (T Low, T High) Ordered<T>(T a, T b) where T : IComparable<T> =>
        a.CompareTo(b) > 0 ? (b, a) : (a, b);
}
