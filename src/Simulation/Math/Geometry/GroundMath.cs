namespace Hexbond.Simulation.Math.Geometry;

/// <summary>
/// Headings, moves and areas on the battle ground: the x-z plane.
/// A <see cref="Vector2d"/> holds its points as (x, z).
/// A heading is an angle in degrees from +z (0) towards +x (90).
/// </summary>
public static partial class GroundMath
{
    /// <summary>Folds any angle into 0 to 360; 360 itself stays.</summary>
    public static F64 Angle2Limit(F64 value)
    {
        if (value < 0 || value > 360)
            value %= 360;
        return value < 0 ? value + 360 : value;
    }

    /// <summary>From 0 to 360 into -180 to 180.</summary>
    public static F64 Full2Harf(F64 full) => full > 180 ? full - 360 : full;

    /// <summary>From -180 to 180 into 0 to 360.</summary>
    public static F64 Harf2Full(F64 Harf)
    {
        if (Harf < 0)
            return Harf + 360;
        return Harf > 360 ? Harf - 360 : Harf;
    }

    public static F64 Angle(F64 angle1, F64 angle2) => Angle2Limit(angle1 - angle2);

    /// <summary>How far apart two headings are, from 0 to 180.</summary>
    public static F64 TwoAngleLerp(F64 rot1, F64 rot2) => F64.Abs(Full2Harf(Angle(rot1, rot2)));

    /// <summary>The heading of a direction, from -180 to 180; 0 for no direction.</summary>
    public static F64 Vec2ToFP(Vector2d diff) => FixedVectorExtensions.Vec2ToFP(diff);

    /// <summary>How far a unit would have to turn to face the target, from -180 to 180.</summary>
    public static F64 TargetFwdAngleToSelf(Vector2d selfPos, F64 selfRot, Vector2d targetPos) =>
        Full2Harf(Angle2Limit(Vec2ToFP(targetPos - selfPos) - Full2Harf(Angle2Limit(selfRot))));

    /// <summary>Where an orientation looks.</summary>
    public static Vector3d Forward(Quaternion rotation) =>
        Vector3d.Transform(Vector3d.forward, Matrix3.CreateFromQuaternion(rotation));

    public static Vector3d Forward(F64 rotate) => Forward(Quaternion.Euler(F64.Zero, rotate, F64.Zero));

    public static Vector2d angleToVector2d(F64 angle) => Forward(angle).ToVector2d();

    public static Vector3d angleToVector3d(F64 angle)
    {
        var forward = Forward(angle);
        return new Vector3d(forward.x, F64.Zero, forward.z);
    }

    /// <summary>From a direction on the screen to one on the ground: the camera looks along 45 degrees.</summary>
    public static Vector2d GetCameraOffsetDir(Vector2d dir) => TurnedDirection(dir, 45);

    private static Vector2d TurnedDirection(Vector2d direction, F64 angle) =>
        direction == Vector2d.Zero ? direction : angleToVector2d(Angle2Limit(Vec2ToFP(direction) + angle));
}
