namespace Hexbond.Simulation.Math;

/// <content>Turning vectors, reading angles back, and moving from one orientation to another.</content>
public partial struct Quaternion
{
    // Beyond this sine of the pitch, yaw and roll turn about the same axis and can't be told apart.
    private const long PoleSineRaw = 4294537728; // 0.9999
    private const long PolePitchRaw = 6746517504; // 1.570796 radians

    /// <summary>Pitch, yaw and roll in degrees.</summary>
    public readonly Vector3d eulerAngles
    {
        get
        {
            var sine = -2 * (y * z - w * x);
            if (F64.Abs(sine).Raw > PoleSineRaw)
            {
                var poleYaw = F64.Atan2(-x * z + w * y, F64.Half - y * y - z * z);
                return new Vector3d(F64.RadToDeg(F64.FromRaw(PolePitchRaw) * sine), F64.RadToDeg(poleYaw), F64.Zero);
            }

            var yaw = F64.Atan2(x * z + w * y, F64.Half - x * x - y * y);
            var roll = F64.Atan2(x * y + w * z, F64.Half - x * x - z * z);
            return new Vector3d(F64.RadToDeg(F64.Asin(sine)), F64.RadToDeg(yaw), F64.RadToDeg(roll));
        }
    }

    /// <summary>The rotated vector, through the rotation matrix of q.</summary>
    public static Vector3d operator *(Quaternion q, Vector3d v) => FixedMatrix4x4.Rotate(q).MultiplyVector(v);

    /// <summary>The rotated vector, without the matrix; the last bits differ from those of the operator.</summary>
    public static Vector3d RotateVector(Quaternion rot, Vector3d v)
    {
        var u = rot.VectorPart;
        var s = rot.w;
        return 2 * Vector3d.Dot(u, v) * u + (s * s - Vector3d.Dot(u, u)) * v + 2 * s * Vector3d.Cross(u, v);
    }

    /// <summary>The angle between two orientations in degrees, from 0 to 180.</summary>
    public static F64 Angle(Quaternion a, Quaternion b)
    {
        var angle = F64.Acos(Multiply(b, Inverse(a)).w) * 2 * F64.Rad2Deg;
        return angle > 180 ? 360 - angle : angle;
    }

    /// <summary>Along the shorter arc; t is not clamped and the result not normalised.</summary>
    public static Quaternion Slerp(Quaternion q1, Quaternion q2, F64 t)
    {
        var cosine = Dot(q1, q2);
        var flipped = cosine < 0;
        if (flipped)
            cosine = -cosine;

        var weight1 = 1 - t;
        var weight2 = t;
        if (cosine <= 1 - F64.EN6)
        {
            var angle = F64.AcosFastest(cosine);
            var inverse = F64.RcpFastest(F64.SinFastest(angle));
            weight1 = F64.SinFastest(weight1 * angle) * inverse;
            // The sign goes in before the product, which rounds down.
            var sine = F64.SinFastest(t * angle);
            weight2 = (flipped ? -sine : sine) * inverse;
        }
        else if (flipped)
        {
            weight2 = -t;
        }

        return Multiply(q1, weight1) + Multiply(q2, weight2);
    }

    /// <summary>Along the shorter way, normalised.</summary>
    public static Quaternion Lerp(Quaternion q1, Quaternion q2, F64 t)
    {
        var target = Multiply(q2, t);
        return NormalizeFastest(Multiply(q1, 1 - t) + (Dot(q1, q2) < 0 ? Negate(target) : target));
    }

    public static Quaternion RotateTowards(Quaternion from, Quaternion to, F64 maxDegreesDelta)
    {
        var cosine = Dot(from, to);
        if (cosine < 0)
        {
            to = Negate(to);
            cosine = -cosine;
        }

        if (cosine > 1)
            return to;

        var half = F64.Acos(cosine);
        var full = half * 2;
        var step = maxDegreesDelta * F64.Deg2Rad;
        if (step >= full)
            return to;

        var t = step / full;
        return Multiply(
            Multiply(from, F64.Sin((1 - t) * half)) + Multiply(to, F64.Sin(t * half)),
            1 / F64.Sin(half));
    }

    /// <summary>Adds what an angular velocity changes over a time; normalise afterwards.</summary>
    public void AddScaledVector(Vector3d vector, F64 scale)
    {
        var change = new Quaternion(vector * scale, F64.Zero) * this;
        RawX += change.RawX >> 1;
        RawY += change.RawY >> 1;
        RawZ += change.RawZ >> 1;
        RawW += change.RawW >> 1;
    }
}
