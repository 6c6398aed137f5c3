namespace Hexbond.Simulation.Math.Geometry;

/// <content>Moving and turning points.</content>
public static partial class GroundMath
{
    /// <summary>The height stays.</summary>
    public static Vector3d MoveForward2D(Vector3d position, F64 rotation, F64 distance)
    {
        var radians = F64.DegToRad(rotation);
        return new Vector3d(
            position.x + F64.Sin(radians) * distance,
            position.y,
            position.z + F64.Cos(radians) * distance);
    }

    /// <summary>The place of an offset that is given in the frame of a unit: y ahead of it, x to its right.</summary>
    public static Vector2d GetLocalOffSet(Vector2d pos, F64 rotate, Vector2d offset) =>
        GetLocalOffSet(pos, rotate + Vec2ToFP(offset), offset.Magnitude);

    public static Vector2d GetLocalOffSet(Vector2d pos, F64 rotate, F64 len) =>
        MoveForward2D(pos.ToVector3d(), rotate, len).ToVector2d();

    /// <summary>Turns a direction towards larger headings.</summary>
    public static Vector2d Vec2RotateAAngle(Vector2d targetVec, F64 Angle) => Turn(targetVec, F64.DegToRad(-Angle));

    /// <summary>Turns towards larger headings if <paramref name="isObey"/>, else towards smaller ones.</summary>
    public static Vector2d Vec2RotateAAngle(Vector2d targetVec, F64 Angle, bool isObey) =>
        Vec2RotateAAngle(targetVec, isObey ? Angle : -Angle);

    /// <summary>Turns a point about a center; facing forward, it then has the center at its left.</summary>
    public static void RotateAround2D(
        Vector2d pointCenter, F64 angle, ref Vector2d position, ref F64 rotation, bool faceForward)
    {
        var offset = Turn(position - pointCenter, (360 - angle) * F64.Deg2Rad);
        position = pointCenter + offset;
        if (faceForward)
            rotation = F64.Atan2(offset.x, offset.y) * F64.Rad2Deg - 90;
    }

    /// <summary>Turns a point about a center, its distance times the radius; the two heights add up.</summary>
    public static void RotateAround3D(Vector3d pointCenter, F64 angle, F64 radius, ref Vector3d position)
    {
        var offset = position - pointCenter;
        var radians = (360 - angle) * F64.Deg2Rad;
        var sine = F64.Sin(radians) * radius;
        var cosine = F64.Cos(radians) * radius;
        position = new Vector3d(
            offset.x * cosine - offset.z * sine + pointCenter.x,
            position.y + pointCenter.y,
            offset.x * sine + offset.z * cosine + pointCenter.z);
    }

    /// <summary>A point of a scaled, turned (Euler angles in degrees) and moved thing.</summary>
    public static Vector3d TransformPoint(Vector3d centerPos, Vector3d rotation, Vector3d scale, Vector3d pos) =>
        FixedMatrix4x4.TRS(centerPos, Quaternion.Euler(rotation), scale).MultiplyPoint3x4(pos);

    /// <summary>Turned and then moved: the result is a place.</summary>
    public static Vector3d TransformDirection(Vector3d position, Quaternion rotation, Vector3d direction) =>
        (FixedMatrix4x4.Translate(position) * FixedMatrix4x4.Rotate(rotation)).MultiplyPoint3x4(direction);

    private static Vector2d Turn(Vector2d vector, F64 radians)
    {
        var sine = F64.Sin(radians);
        var cosine = F64.Cos(radians);
        return new Vector2d(vector.x * cosine - vector.y * sine, vector.x * sine + vector.y * cosine);
    }
}
