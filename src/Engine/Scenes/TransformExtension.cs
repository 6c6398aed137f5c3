using System.Numerics;

namespace Hexbond.Engine.Scenes;

/// <summary>Puts an object straight after it has been given another parent.</summary>
public static class TransformExtension
{
    public static void SetLocalPositionZ(this Transform transform, float z) =>
        transform.LocalPosition = transform.LocalPosition with { Z = z };

    public static void SetLocalScaleOne(this Transform transform) => transform.LocalScale = Vector3.One;
}
