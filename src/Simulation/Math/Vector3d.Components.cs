namespace Hexbond.Simulation.Math;

public partial struct Vector3d
{
    public static Vector3d Min(Vector3d v, F64 s) => Min(v, new Vector3d(s));

    public static Vector3d Min(Vector3d a, Vector3d b) =>
        new(F64.Min(a.x, b.x), F64.Min(a.y, b.y), F64.Min(a.z, b.z));

    public static Vector3d Max(Vector3d v, F64 s) => Max(v, new Vector3d(s));

    public static Vector3d Max(Vector3d a, Vector3d b) =>
        new(F64.Max(a.x, b.x), F64.Max(a.y, b.y), F64.Max(a.z, b.z));

    public void Abs() => this = new(F64.Abs(x), F64.Abs(y), F64.Abs(z));

    public void Round() => this = new(F64.Round(x), F64.Round(y), F64.Round(z));

    public void Clamp(F64 min, F64 max) => Clamp(new Vector3d(min), new Vector3d(max));

    public void Clamp(Vector3d min, Vector3d max) =>
        this = new(F64.Clamp(x, min.x, max.x), F64.Clamp(y, min.y, max.y), F64.Clamp(z, min.z, max.z));

    public void Scale(Vector3d other) => this *= other;

    public static Vector3d Scale(Vector3d a, Vector3d b) => a * b;
}
