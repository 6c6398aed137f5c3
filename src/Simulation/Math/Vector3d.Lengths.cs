namespace Hexbond.Simulation.Math;

public partial struct Vector3d
{
    private static readonly F64 LongSide = new(10000);

    public readonly F64 SqrMagnitude => Dot(this, this);

    public readonly F64 sqrMagnitude => SqrMagnitude;

    public readonly F64 Magnitude => F64.SqrtFastest(SqrMagnitude);

    /// <summary>The vector with a length of one; zero stays zero.</summary>
    public readonly Vector3d Normalized => this * F64.RSqrtFastest(SqrMagnitude);

    public readonly Vector3d normalized => Normalized;

    public void Normalize() => this = Normalized;

    /// <summary>Shortens long vectors first, whose squares would overflow.</summary>
    public static Vector3d Normalize(Vector3d value)
    {
        while (F64.Abs(value.x) >= LongSide || F64.Abs(value.y) >= LongSide || F64.Abs(value.z) >= LongSide)
            value *= F64.EN1;
        return value * (F64.One / value.Magnitude);
    }

    public static void Normalize(Vector3d value, out Vector3d result) => result = Normalize(value);

    public static F64 Distance(Vector3d a, Vector3d b) => DMath.SafeSqrt(SqrDistance(a, b));

    public static F64 SqrDistance(Vector3d a, Vector3d b) => (a - b).SqrMagnitude;

    public static Vector3d ClampMagnitude(Vector3d v, F64 maxLength) => VectorGeometry.ClampMagnitude(v, maxLength);
}
