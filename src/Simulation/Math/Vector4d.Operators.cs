namespace Hexbond.Simulation.Math;

public partial struct Vector4d
{
    public static Vector4d operator +(Vector4d a, Vector4d b) => new(a.x + b.x, a.y + b.y, a.z + b.z, a.w + b.w);

    public static Vector4d operator -(Vector4d a, Vector4d b) => new(a.x - b.x, a.y - b.y, a.z - b.z, a.w - b.w);

    public static Vector4d operator *(Vector4d a, F64 s) => new(a.x * s, a.y * s, a.z * s, a.w * s);

    public static Vector4d operator *(F64 s, Vector4d a) => a * s;

    /// <summary>The dot product.</summary>
    public static F64 operator *(Vector4d a, Vector4d b) => a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w;

    public static Vector4d operator /(Vector4d a, F64 s) => new(a.x / s, a.y / s, a.z / s, a.w / s);

    public static bool operator ==(Vector4d a, Vector4d b) =>
        a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w;

    public static bool operator !=(Vector4d a, Vector4d b) => !(a == b);

    public override readonly bool Equals(object? obj) => obj is Vector4d other && this == other;

    public override readonly int GetHashCode() =>
        x.GetHashCode() ^ y.GetHashCode() ^ z.GetHashCode() ^ w.GetHashCode();
}
