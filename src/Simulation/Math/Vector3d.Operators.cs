namespace Hexbond.Simulation.Math;

public partial struct Vector3d
{
    public static Vector3d operator +(Vector3d a, Vector3d b) => new(a.x + b.x, a.y + b.y, a.z + b.z);

    public static Vector3d operator +(Vector3d a, F64 s) => new(a.x + s, a.y + s, a.z + s);

    public static Vector3d operator +(F64 s, Vector3d a) => a + s;

    public static Vector3d operator -(Vector3d a, Vector3d b) => new(a.x - b.x, a.y - b.y, a.z - b.z);

    public static Vector3d operator -(Vector3d a, F64 s) => new(a.x - s, a.y - s, a.z - s);

    public static Vector3d operator -(F64 s, Vector3d a) => new(s - a.x, s - a.y, s - a.z);

    public static Vector3d operator -(Vector3d a) => new(-a.x, -a.y, -a.z);

    public static Vector3d operator *(Vector3d a, Vector3d b) => new(a.x * b.x, a.y * b.y, a.z * b.z);

    public static Vector3d operator *(Vector3d a, F64 s) => new(a.x * s, a.y * s, a.z * s);

    public static Vector3d operator *(F64 s, Vector3d a) => a * s;

    public static Vector3d operator /(Vector3d a, Vector3d b) => new(a.x / b.x, a.y / b.y, a.z / b.z);

    public static Vector3d operator /(Vector3d a, F64 s) => new(a.x / s, a.y / s, a.z / s);

    public static bool operator ==(Vector3d a, Vector3d b) => a.x == b.x && a.y == b.y && a.z == b.z;

    public static bool operator !=(Vector3d a, Vector3d b) => !(a == b);

    public readonly bool Equals(Vector3d other) => this == other;

    public override readonly bool Equals(object? obj) => obj is Vector3d other && this == other;

    public readonly int CompareTo(Vector3d other) => (x, y, z).CompareTo((other.x, other.y, other.z));

    public override readonly int GetHashCode() =>
        ComponentHash.Combine(ComponentHash.Combine(ComponentHash.Combine(ComponentHash.Start, RawX), RawY), RawZ);
}
