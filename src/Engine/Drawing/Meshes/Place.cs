using System.Numerics;

namespace Hexbond.Engine.Drawing.Meshes;

/// <summary>Where a shape goes: scaled, then turned (degrees; about z, x, y in this order), then moved.</summary>
public static class Place
{
    public static Matrix4x4 At(
        float x = 0, float y = 0, float z = 0,
        float turnX = 0, float turnY = 0, float turnZ = 0,
        float scaleX = 1, float scaleY = 1, float scaleZ = 1) =>
        Matrix4x4.CreateScale(scaleX, scaleY, scaleZ)
            * Matrix4x4.CreateFromYawPitchRoll(Radians(turnY), Radians(turnX), Radians(turnZ))
            * Matrix4x4.CreateTranslation(x, y, z);

    private static float Radians(float degrees) => float.DegreesToRadians(degrees);
}
