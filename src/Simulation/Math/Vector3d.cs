namespace Hexbond.Simulation.Math;

/// <summary>A position, direction or size in the world: y points up, the battle's ground is x and z.</summary>
public partial struct Vector3d : IComparable<Vector3d>, IEquatable<Vector3d>, IFixedVector<Vector3d>
{
    public static readonly Vector3d UnitX = new(1, 0, 0);
    public static readonly Vector3d UnitY = new(0, 1, 0);
    public static readonly Vector3d up = new(0, 1, 0);
    public static readonly Vector3d UnitZ = new(0, 0, 1);
    public static readonly Vector3d Zero = new(0, 0, 0);
    public static readonly Vector3d One = new(1, 1, 1);
    public static readonly Vector3d Half = new(F64.Half);
    public static readonly Vector3d PositiveInfinity = new(F64.MaxValue);
    public static readonly Vector3d NegativeInfinity = new(F64.MinValue);
    public static readonly Vector3d back = new(0, 0, -1);
    public static readonly Vector3d down = new(0, -1, 0);
    public static readonly Vector3d left = new(-1, 0, 0);
    public static readonly Vector3d forward = new(0, 0, 1);
    public static readonly Vector3d right = new(1, 0, 0);

    public long RawX;
    public long RawY;
    public long RawZ;

    public Vector3d(F64 v)
        : this(v, v, v)
    {
    }

    public Vector3d(F64 x, F64 y)
        : this(x, y, F64.Zero)
    {
    }

    public Vector3d(F64 x, F64 y, F64 z)
        : this(x.Raw, y.Raw, z.Raw)
    {
    }

    public Vector3d(int x, int y, int z)
        : this(new F64(x), new F64(y), new F64(z))
    {
    }

    /// <summary>Takes the raw values as they are.</summary>
    public Vector3d(long x, long y, long z) => (RawX, RawY, RawZ) = (x, y, z);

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

    public F64 z
    {
        readonly get => new(RawZ);
        set => RawZ = value.Raw;
    }

    public F64 this[int i]
    {
        readonly get => i switch { 0 => x, 1 => y, 2 => z, _ => throw OutOfRange() };
        set
        {
            switch (i)
            {
                case 0: x = value; break;
                case 1: y = value; break;
                case 2: z = value; break;
                default: throw OutOfRange();
            }
        }
    }

    public static Vector3d FromLong(long x, long y, long z) => new(x, y, z);

    /// <summary>The ground position: x, and z as the second component.</summary>
    public readonly Vector2d ToVector2d() => new(RawX, RawZ);

    private static IndexOutOfRangeException OutOfRange() => new("Vector3d index out of range.");
}
