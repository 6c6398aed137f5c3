namespace Hexbond.Simulation.Math.Geometry;

/// <content>What lies inside an area, and where segments cross.</content>
public static partial class GroundMath
{
    /// <summary>
    /// Whether two segments cross on the ground, and where, at the height of <paramref name="p0"/>. Ends that
    /// only touch count when the second segment runs to the left of the first, and not when it runs to the right.
    /// </summary>
    public static bool lineIntersection(Vector3d p0, Vector3d p1, Vector3d p2, Vector3d p3, out Vector3d point)
    {
        point = Vector3d.Zero;
        var s1 = (p1 - p0).ToVector2d();
        var s2 = (p3 - p2).ToVector2d();
        var denominator = Cross(s1, s2);
        if (denominator == 0)
            return false;

        var positive = denominator > 0;
        var gap = (p0 - p2).ToVector2d();
        var s = Cross(s1, gap);
        var t = Cross(s2, gap);
        if (s < 0 == positive || t < 0 == positive || s > denominator == positive || t > denominator == positive)
            return false;

        var way = t / denominator;
        point = new Vector3d(p0.x + way * s1.x, p0.y, p0.z + way * s1.y);
        return true;
    }

    /// <summary>The box reaches its whole size to every side; its edge is inside.</summary>
    public static bool IsPointInBoxArea(Vector3d aPoint, Vector3d aCenterBoxPos, Vector3d aSize)
    {
        var point = aPoint.ToVector2d();
        var center = aCenterBoxPos.ToVector2d();
        var a = new Vector2d(center.x - aSize.x, center.y + aSize.z);
        var b = new Vector2d(center.x + aSize.x, center.y + aSize.z);
        var c = new Vector2d(center.x + aSize.x, center.y - aSize.z);
        var d = new Vector2d(center.x - aSize.x, center.y - aSize.z);
        return Cross(b - a, point - a) * Cross(d - c, point - c) >= 0
            && Cross(a - d, point - d) * Cross(c - b, point - b) >= 0;
    }

    /// <summary>The circle itself is outside.</summary>
    public static bool IsPointInCircleArea(Vector3d aPoint, Vector3d aCenterCirclePos, F64 aRadius) =>
        aRadius * aRadius > Vector2d.SqrDistance(aPoint.ToVector2d(), aCenterCirclePos.ToVector2d());

    private static F64 Cross(Vector2d point1, Vector2d point2) => point1.x * point2.y - point2.x * point1.y;
}
