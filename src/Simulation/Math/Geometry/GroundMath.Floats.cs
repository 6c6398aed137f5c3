using System.Numerics;

namespace Hexbond.Simulation.Math.Geometry;

/// <content>The few functions that take floating point: what a player points at, and authored places.</content>
public static partial class GroundMath
{
    /// <summary>The heading of a direction; its height plays no part but in the normalisation.</summary>
    public static F64 Vec2ToFP(Vector3 diff, bool normalize)
    {
        if (normalize)
            diff = Vector3.Normalize(diff);
        return F64.RadToDeg(F64.Atan2(F64.FromFloat(diff.X), F64.FromFloat(diff.Z)));
    }

    public static Vector2d GetCameraOffsetDir(Vector2d dir, float a) => TurnedDirection(dir, F64.FromFloat(a));

    public static Vector3 GetCameraOffsetDir(Vector3 dir) => dir == Vector3.Zero
        ? dir
        : angleToVector3d(Angle2Limit(Vec2ToFP(dir, false) + 45)).ToVector3();

    public static Vector3d[] ToVector3dList(Vector3[] list) => list.ToVector3dArray();
}
