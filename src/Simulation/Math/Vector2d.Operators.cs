namespace Hexbond.Simulation.Math;

public partial struct Vector2d
{
    public static Vector2d operator +(Vector2d a, Vector2d b) => new(a.x + b.x, a.y + b.y);

    public static Vector2d operator +(Vector2d a, F64 s) => new(a.x + s, a.y + s);

    public static Vector2d operator +(F64 s, Vector2d a) => a + s;

    public static Vector2d operator -(Vector2d a, Vector2d b) => new(a.x - b.x, a.y - b.y);

    public static Vector2d operator -(Vector2d a, F64 s) => new(a.x - s, a.y - s);

    public static Vector2d operator -(F64 s, Vector2d a) => new(s - a.x, s - a.y);

    public static Vector2d operator -(Vector2d a) => new(-a.x, -a.y);

    public static Vector2d operator *(Vector2d a, Vector2d b) => new(a.x * b.x, a.y * b.y);

    public static Vector2d operator *(Vector2d a, F64 s) => new(a.x * s, a.y * s);

    public static Vector2d operator *(F64 s, Vector2d a) => a * s;

    public static Vector2d operator /(Vector2d a, Vector2d b) => new(a.x / b.x, a.y / b.y);

    public static Vector2d operator /(Vector2d a, F64 s) => new(a.x / s, a.y / s);

    public static bool operator ==(Vector2d a, Vector2d b) => a.x == b.x && a.y == b.y;

    public static bool operator !=(Vector2d a, Vector2d b) => !(a == b);

    public readonly bool Equals(Vector2d other) => this == other;

    public override readonly bool Equals(object? obj) => obj is Vector2d other && this == other;

    public readonly int CompareTo(Vector2d other) => (x, y).CompareTo((other.x, other.y));

    public override readonly int GetHashCode() =>
        ComponentHash.Combine(ComponentHash.Combine(ComponentHash.Start, RawX), RawY);
}
