namespace Hexbond.Simulation.Math;

public readonly partial struct F64
{
    public static bool operator ==(F64 a, F64 b) => a.Raw == b.Raw;

    public static bool operator ==(F64 a, int b) => a == new F64(b);

    public static bool operator ==(int a, F64 b) => new F64(a) == b;

    public static bool operator !=(F64 a, F64 b) => a.Raw != b.Raw;

    public static bool operator !=(F64 a, int b) => a != new F64(b);

    public static bool operator !=(int a, F64 b) => new F64(a) != b;

    public static bool operator <(F64 a, F64 b) => a.Raw < b.Raw;

    public static bool operator <(F64 a, int b) => a < new F64(b);

    public static bool operator <(int a, F64 b) => new F64(a) < b;

    public static bool operator <=(F64 a, F64 b) => a.Raw <= b.Raw;

    public static bool operator <=(F64 a, int b) => a <= new F64(b);

    public static bool operator <=(int a, F64 b) => new F64(a) <= b;

    public static bool operator >(F64 a, F64 b) => a.Raw > b.Raw;

    public static bool operator >(F64 a, int b) => a > new F64(b);

    public static bool operator >(int a, F64 b) => new F64(a) > b;

    public static bool operator >=(F64 a, F64 b) => a.Raw >= b.Raw;

    public static bool operator >=(F64 a, int b) => a >= new F64(b);

    public static bool operator >=(int a, F64 b) => new F64(a) >= b;
}
