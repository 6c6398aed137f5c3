namespace Hexbond.Simulation.Math.Geometry;

/// <content>The corners of colliders.</content>
public static partial class GroundMath
{
    private const int CylinderSides = 14;
    private const int FanHeight = 3;

    /// <summary>
    /// Three corners on the ground and three above: the center and the two ends of the arc, which lie so far out
    /// that the middle of the line between them touches the arc.
    /// </summary>
    public static Vector3d[] DrawFan(F64 aRadius, F64 aAngle, Vector3d pos, F64 deg)
    {
        var half = aAngle * F64.Half;
        var start = Angle2Limit(deg - half);
        var span = Angle2Limit(Angle2Limit(deg + half) - start);
        return Prism(pos, start, span, 1, aRadius / F64.Cos(F64.DegToRad(half)), FanHeight);
    }

    /// <summary>The center and a closed ring of fifteen corners on the ground, then the same at the height.</summary>
    public static Vector3d[] DrawCylinder(F64 aRadius, F64 aHigh, Vector3d pos, F64 deg) =>
        Prism(pos, deg - 180, F64.FromInt(360) / F64.FromInt(CylinderSides), CylinderSides, aRadius, aHigh);

    private static Vector3d[] Prism(Vector3d center, F64 start, F64 step, int sides, F64 radius, F64 height)
    {
        var ring = sides + 2;
        var corners = new Vector3d[2 * ring];
        corners[0] = center;
        for (var i = 0; i <= sides; i++)
            corners[i + 1] = MoveForward2D(center, start + i * step, radius);
        for (var i = 0; i < ring; i++)
            corners[ring + i] = new Vector3d(corners[i].x, height, corners[i].z);
        return corners;
    }
}
