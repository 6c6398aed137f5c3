namespace Hexbond.Simulation.Math;

/// <summary>A flat vector. A position on the battle's ground holds the world's x and z.</summary>
public partial struct Vector2d : IComparable<Vector2d>, IEquatable<Vector2d>, IFixedVector<Vector2d>
{
    public static readonly Vector2d UnitX = new(1, 0);
    public static readonly Vector2d UnitY = new(0, 1);
    public static readonly Vector2d UnitZ = new(0, 0);
    public static readonly Vector2d Zero = new(0, 0);
    public static readonly Vector2d One = new(1, 1);
    public static readonly Vector2d Half = new(F64.Half);
    public static readonly Vector2d PositiveInfinity = new(F64.MaxValue);
    public static readonly Vector2d NegativeInfinity = new(F64.MinValue);

    public long RawX;
    public long RawY;

    public Vector2d(F64 v)
        : this(v, v)
    {
    }

    public Vector2d(F64 x, F64 y)
        : this(x.Raw, y.Raw)
    {
    }

    public Vector2d(int x, int y)
        : this(new F64(x), new F64(y))
    {
    }

    /// <summary>Takes the raw values as they are.</summary>
    public Vector2d(long x, long y) => (RawX, RawY) = (x, y);

    public F64 x
    {
        readonly get => new(RawX);
        set => RawX = value.Raw;
    }

    public F64 y
    {
        readonly get => new(RawY);
        set => RawY = value.Raw;
    }

    public F64 this[int i]
    {
        readonly get => i switch { 0 => x, 1 => y, _ => throw OutOfRange() };
        set
        {
            switch (i)
            {
                case 0: x = value; break;
                case 1: y = value; break;
                default: throw OutOfRange();
            }
        }
    }

    /// <summary>Takes the first two raw values as they are.</summary>
    public static Vector2d FromLong(long x, long y, long z) => new(x, y);

    private static IndexOutOfRangeException OutOfRange() => new("Vector2d index out of range.");
}
