namespace Hexbond.Simulation.Math;

// A long converts to its raw value, so "speed * 2L" would mean a speed of almost nothing. These lines do not compile.
public readonly partial struct F64
{
    private const string Refused =
        "A long is a raw value here. Write an int, or F64.FromRaw if the raw value is meant.";

    [Obsolete(Refused, error: true)]
    public static F64 operator +(F64 a, long b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static F64 operator +(long a, F64 b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static F64 operator -(F64 a, long b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static F64 operator -(long a, F64 b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static F64 operator *(F64 a, long b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static F64 operator *(long a, F64 b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static F64 operator /(F64 a, long b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static F64 operator /(long a, F64 b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static F64 operator %(F64 a, long b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static F64 operator %(long a, F64 b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static bool operator ==(F64 a, long b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static bool operator ==(long a, F64 b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static bool operator !=(F64 a, long b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static bool operator !=(long a, F64 b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static bool operator <(F64 a, long b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static bool operator <(long a, F64 b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static bool operator <=(F64 a, long b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static bool operator <=(long a, F64 b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static bool operator >(F64 a, long b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static bool operator >(long a, F64 b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static bool operator >=(F64 a, long b) => throw new NotSupportedException(Refused);

    [Obsolete(Refused, error: true)]
    public static bool operator >=(long a, F64 b) => throw new NotSupportedException(Refused);
}
