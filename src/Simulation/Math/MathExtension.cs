using System.Numerics;
using EngineQuaternion = System.Numerics.Quaternion;

namespace Hexbond.Simulation.Math;

/// <summary>
/// Shorter names for some conversions. Two of them are no extensions, because <see cref="Vector3d"/> and
/// <see cref="FixedVectorExtensions"/> already answer to the same call.
/// </summary>
public static class MathExtension
{
    public static Vector3d ToVector3d(this Vector3 vector) => vector.ToFixedVector3();

    /// <summary>The ground position: drops y.</summary>
    public static Vector2d ToVector2d(this Vector3 vector) => vector.ToFixedVector2Z();

    public static Vector3 ToVector3(Vector3d vector) => vector.ToVector3();

    public static Vector4 ToVector4(this Vector3d vector) => new(vector.ToVector3(), 1);

    public static Quaternion ToQuaternion(this EngineQuaternion quaternion) => quaternion.ToFixedQuaternion();

    public static EngineQuaternion ToQuaternion(Quaternion quaternion) => quaternion.ToQuaternion();
}
