using System.Numerics;

namespace Hexbond.Engine.Dormant.Physics;

/// <summary>
/// Everything within a radius of an oriented box. Without a radius that is a box; round a point it is a sphere, and
/// round a segment along y a capsule.
/// </summary>
internal readonly record struct RoundedBox(Vector3 Center, Quaternion Rotation, Vector3 HalfExtents, float Radius)
{
    private const int Projections = 32;

    public bool Overlaps(RoundedBox other)
    {
        var radii = Radius + other.Radius;
        if (Vector3.Distance(Center, other.Center) > HalfExtents.Length() + other.HalfExtents.Length() + radii)
            return false;
        if (radii == 0)
            return !HasSeparatingAxis(other);

        // Alternating projections: from one core to the other and back, towards their closest points.
        var onOther = other.Center;
        for (var i = 0; i < Projections; i++)
        {
            var onThis = ClosestOnCore(onOther);
            onOther = other.ClosestOnCore(onThis);
            if (Vector3.Distance(onThis, onOther) <= radii)
                return true;
        }

        return false;
    }

    /// <summary>How far along a direction of unit length a ray enters; null if it misses or starts inside.</summary>
    public float? Raycast(Vector3 origin, Vector3 direction)
    {
        if (Vector3.Distance(ClosestOnCore(origin), origin) <= Radius)
            return null;
        var (start, along) = (ToLocal(origin - Center), ToLocal(direction));
        var distance = Radius == 0 ? EnterBox(start, along) : EnterCapsule(start, along);
        return float.IsFinite(distance) ? distance : null;
    }

    private Vector3 ToLocal(Vector3 direction) => Vector3.Transform(direction, Quaternion.Conjugate(Rotation));

    private Vector3 ClosestOnCore(Vector3 point) =>
        Center + Vector3.Transform(Vector3.Clamp(ToLocal(point - Center), -HalfExtents, HalfExtents), Rotation);

    private Vector3 Axis(int index) => Vector3.Transform(Vector3.Zero.WithElement(index, 1), Rotation);

    private float Reach(Vector3 axis) => Vector3.Dot(Vector3.Abs(ToLocal(axis)), HalfExtents);

    private bool HasSeparatingAxis(RoundedBox other)
    {
        for (var i = 0; i < 15; i++)
        {
            var axis = i < 9 ? Vector3.Cross(Axis(i / 3), other.Axis(i % 3)) : i < 12 ? Axis(i % 3) : other.Axis(i % 3);
            if (Math.Abs(Vector3.Dot(other.Center - Center, axis)) > Reach(axis) + other.Reach(axis))
                return true;
        }

        return false;
    }

    /// <summary>The slab method: the ray is inside the box while it is between all three pairs of faces.</summary>
    private float EnterBox(Vector3 start, Vector3 along)
    {
        var (low, high) = ((-HalfExtents - start) / along, (HalfExtents - start) / along);
        var (near, far) = (Vector3.Min(low, high), Vector3.Max(low, high));
        var enter = Math.Max(near.X, Math.Max(near.Y, near.Z));
        return enter >= 0 && enter <= Math.Min(far.X, Math.Min(far.Y, far.Z)) ? enter : float.PositiveInfinity;
    }

    private float EnterCapsule(Vector3 start, Vector3 along)
    {
        var side = EnterRound(start with { Y = 0 }, along with { Y = 0 });
        return Math.Abs(start.Y + along.Y * side) <= HalfExtents.Y
            ? side
            : Math.Min(EnterRound(start - HalfExtents, along), EnterRound(start + HalfExtents, along));
    }

    /// <summary>When a moving point first comes within the radius of the origin.</summary>
    private float EnterRound(Vector3 start, Vector3 along)
    {
        var (a, b, c) = (along.LengthSquared(), Vector3.Dot(start, along), start.LengthSquared() - Radius * Radius);
        var time = (-b - MathF.Sqrt(b * b - a * c)) / a;
        return time >= 0 ? time : float.PositiveInfinity;
    }
}
