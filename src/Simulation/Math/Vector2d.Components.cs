namespace Hexbond.Simulation.Math;

public partial struct Vector2d
{
    public static Vector2d Min(Vector2d v, F64 s) => Min(v, new Vector2d(s));

    public static Vector2d Min(Vector2d a, Vector2d b) =>
        new(F64.Min(a.x, b.x), F64.Min(a.y, b.y));

    public static Vector2d Min(Vector2d a, Vector3d b) => Min(a, new Vector2d(b.x, b.y));

    public static Vector2d Max(Vector2d v, F64 s) => Max(v, new Vector2d(s));

    public static Vector2d Max(Vector2d a, Vector2d b) =>
        new(F64.Max(a.x, b.x), F64.Max(a.y, b.y));

    public void Abs() => this = new(F64.Abs(x), F64.Abs(y));

    public void Round() => this = new(F64.Round(x), F64.Round(y));

    public void Clamp(F64 min, F64 max) => Clamp(new Vector2d(min), new Vector2d(max));

    public void Clamp(Vector2d min, Vector2d max) =>
        this = new(F64.Clamp(x, min.x, max.x), F64.Clamp(y, min.y, max.y));

    public void Clamp(Vector3d min, Vector3d max) => Clamp(new Vector2d(min.x, min.y), new Vector2d(max.x, max.y));

    public void Scale(Vector2d other) => this *= other;

    public static Vector2d Scale(Vector2d a, Vector2d b) => a * b;
}
