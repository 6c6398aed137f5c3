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
    public static Vector2d Refract(Vector2d i, Vector2d n, F64 eta)
    {
        var dot = Dot(n, i);
        var k = 1 - eta * eta * (1 - dot * dot);
        return k >= 0 ? i * eta - n * (eta * dot + DMath.SafeSqrt(k)) : Zero;
    }

    /// <summary>Turns a and b into an orthonormal basis with c, keeping the direction of a.</summary>
    public static void Orthonormal(ref Vector2d a, ref Vector2d b, ref Vector2d c)
    {
        a.Normalize();
        c = Cross(a, b);
        if (c.SqrMagnitude == 0)
            throw new ArgumentException("a and b are parallel");
        c.Normalize();
        b = Cross(c, a);
    }

    public static Vector2d Lerp(Vector2d from, Vector2d to, F64 t)
    {
        if (t <= 0)
            return from;
        return t >= 1 ? to : from * (1 - t) + to * t;
    }

    /// <summary>Moves along the arc between the two directions.</summary>
    public static Vector2d Slerp(Vector2d from, Vector2d to, F64 t)
    {
        if (t <= 0)
            return from;
        if (t >= 1 || from == to)
            return to;

        var lengths = from.Magnitude * to.Magnitude;
        if (DMath.IsZero(lengths))
            return Zero;

        var angle = F64.Acos(Dot(from, to) / lengths);
        if (angle == 0)
            return to;

        var sine = F64.Sin(angle);
        return from * (F64.Sin((1 - t) * angle) / sine) + to * (F64.Sin(t * angle) / sine);
    }
}
