namespace Hexbond.Simulation.Math;

public partial struct Vector2d
{
    public static F64 Dot(Vector2d a, Vector2d b) => a.x * b.x + a.y * b.y;

    public static F64 AbsDot(Vector2d a, Vector2d b) => F64.Abs(Dot(a, b));

    /// <summary>The one number of the flat cross product, in both components.</summary>
    public static Vector2d Cross(Vector2d a, Vector2d b) => new(a.x * b.y - a.y * b.x);

    public static F64 Angle180(Vector3d a, Vector3d b) => Vector3d.Angle180(a, b);

    /// <param name="n">Taken as normalised.</param>
    public static Vector2d Project(Vector2d v, Vector2d n) => n * Dot(v, n);

    public static Vector2d Reflect(Vector2d i, Vector2d n) => i - n * 2 * Dot(i, n);

    /// <summary>Zero where everything is reflected.</summary>
    public static Vector2d Refract(Vector2d i, Vector2d n, F64 eta) => VectorGeometry.Refract(i, n, eta);

    /// <summary>Turns a and b into an orthonormal basis with c, keeping the direction of a.</summary>
    public static void Orthonormal(ref Vector2d a, ref Vector2d b, ref Vector2d c) =>
        VectorGeometry.Orthonormal(ref a, ref b, ref c);

    /// <summary>Stops at both ends.</summary>
    public static Vector2d Lerp(Vector2d from, Vector2d to, F64 t) => VectorGeometry.Lerp(from, to, t);

    /// <summary>Moves along the arc between the two directions.</summary>
    public static Vector2d Slerp(Vector2d from, Vector2d to, F64 t) => VectorGeometry.Slerp(from, to, t);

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
