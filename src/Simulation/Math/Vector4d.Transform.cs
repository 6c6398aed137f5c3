namespace Hexbond.Simulation.Math;

public partial struct Vector4d
{
    /// <summary>The matrix times the column vector.</summary>
    public static Vector4d Transform(Vector4d a, FixedMatrix4x4 m) =>
        m.GetColumn(0) * a.x + m.GetColumn(1) * a.y + m.GetColumn(2) * a.z + m.GetColumn(3) * a.w;

    public static void Transform(Vector4d a, FixedMatrix4x4 m, out Vector4d result) => result = Transform(a, m);

    /// <summary>A point: the fourth component counts as one.</summary>
    public static Vector4d Transform(Vector3d p, FixedMatrix4x4 m) =>
        Transform(new Vector4d(p.x, p.y, p.z, F64.One), m);

    public static void Transform(Vector3d p, FixedMatrix4x4 m, out Vector4d result) => result = Transform(p, m);
}
