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
}
