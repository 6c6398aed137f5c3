using System.Numerics;

namespace Hexbond.Engine.Graphics.Meshes;

/// <summary>
/// Builds a transform matrix: scale, then rotation (degrees; about z, x, y in this order), then translation.
/// </summary>
public static class Trs
{
    public static Matrix4x4 At(
        float x = 0, float y = 0, float z = 0,
        float pitch = 0, float yaw = 0, float roll = 0,
        float scaleX = 1, float scaleY = 1, float scaleZ = 1) =>
        Matrix4x4.CreateScale(scaleX, scaleY, scaleZ)
            * Matrix4x4.CreateFromYawPitchRoll(Radians(yaw), Radians(pitch), Radians(roll))
            * Matrix4x4.CreateTranslation(x, y, z);

    private static float Radians(float degrees) => float.DegreesToRadians(degrees);
}
