namespace Hexbond.Simulation.Math;

public partial struct Vector3d
{
    public static F64 Dot(Vector3d a, Vector3d b) => a.x * b.x + a.y * b.y + a.z * b.z;

    public static F64 AbsDot(Vector3d a, Vector3d b) => F64.Abs(Dot(a, b));

    public static Vector3d Cross(Vector3d a, Vector3d b) =>
        new(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);

    /// <summary>The angle between the vectors in degrees, from 0 to 180.</summary>
    public static F64 Angle180(Vector3d a, Vector3d b) =>
        DMath.SafeAcos(DMath.SafeDiv(Dot(a, b), a.Magnitude * b.Magnitude)) * DMath.Rad2Deg;

    /// <param name="n">Taken as normalised.</param>
    public static Vector3d Project(Vector3d v, Vector3d n) => n * Dot(v, n);

    public static Vector3d Reflect(Vector3d i, Vector3d n) => i - n * 2 * Dot(i, n);

    /// <summary>Zero where everything is reflected.</summary>
    public static Vector3d Refract(Vector3d i, Vector3d n, F64 eta) => VectorGeometry.Refract(i, n, eta);

    /// <summary>Turns a and b into an orthonormal basis with c, keeping the direction of a.</summary>
    public static void Orthonormal(ref Vector3d a, ref Vector3d b, ref Vector3d c) =>
        VectorGeometry.Orthonormal(ref a, ref b, ref c);

    /// <summary>Stops at both ends.</summary>
    public static Vector3d Lerp(Vector3d from, Vector3d to, F64 t) => VectorGeometry.Lerp(from, to, t);

    /// <summary>Moves along the arc between the two directions.</summary>
    public static Vector3d Slerp(Vector3d from, Vector3d to, F64 t) => VectorGeometry.Slerp(from, to, t);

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

    /// <summary>The row vector times the matrix.</summary>
    public static Vector3d Transform(Vector3d position, Matrix3 matrix) => matrix.TransformTranspose(position);

    public static void Transform(Vector3d position, Matrix3 matrix, out Vector3d result) =>
        result = Transform(position, matrix);
}
