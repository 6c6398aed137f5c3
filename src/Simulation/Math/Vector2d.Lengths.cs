namespace Hexbond.Simulation.Math;

public partial struct Vector2d
{
    public readonly F64 SqrMagnitude => Dot(this, this);

    public readonly F64 sqrMagnitude => SqrMagnitude;

    public readonly F64 Magnitude => F64.SqrtFastest(SqrMagnitude);

    /// <summary>The vector with a length of one; zero stays zero.</summary>
    public readonly Vector2d Normalized => this * F64.RSqrtFastest(SqrMagnitude);

    public void Normalize() => this = Normalized;

    public static F64 Distance(Vector2d a, Vector2d b) => DMath.SafeSqrt(SqrDistance(a, b));

    public static F64 SqrDistance(Vector2d a, Vector2d b) => (a - b).SqrMagnitude;

    public static Vector2d ClampMagnitude(Vector2d v, F64 maxLength) => VectorGeometry.ClampMagnitude(v, maxLength);
}
