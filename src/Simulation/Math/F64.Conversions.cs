namespace Hexbond.Simulation.Math;

public readonly partial struct F64
{
    private const float ScaleUp = 4294967296f;
    private const float ScaleDown = 1 / ScaleUp;

    public float Float => Raw * ScaleDown;

    public double Double => Raw * (double)ScaleDown;

    public F32 F32 => new((int)(Raw >> 16));

    public static F64 FromRaw(long raw) => new(raw);

    public static F64 FromInt(int value) => new(value);

    public static F64 FromFloat(float value) => new(value);

    public static F64 FromDouble(double value) => new(value);

    public static F64 FromF32(F32 value) => new(value);

    public static implicit operator F64(long raw) => new(raw);

    public static implicit operator F64(int value) => new(value);

    public static implicit operator F64(float value) => new(value);

    public static implicit operator F64(double value) => new(value);

    public static implicit operator F64(F32 value) => new(value);

    public static implicit operator float(F64 value) => value.Float;

    public static implicit operator double(F64 value) => value.Double;

    public float AsFloat() => Float;

    /// <summary>Goes through <see cref="float"/>, so a value just below a whole number can round up to it.</summary>
    public int AsInt() => (int)Float;

    // The cast saturates, and only the infinity needs a word: it counts as the smallest value.
    private static long Truncate(double scaled) => double.IsPositiveInfinity(scaled) ? long.MinValue : (long)scaled;
}
