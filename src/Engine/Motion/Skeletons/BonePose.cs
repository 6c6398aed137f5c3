using System.Numerics;

namespace Hexbond.Engine.Motion.Skeletons;

/// <summary>How far a bone is turned and moved from its rest, and how large it is.</summary>
public readonly record struct BonePose(Quaternion Turn, Vector3 Move, float Size)
{
    public static readonly BonePose AtRest = new(Quaternion.Identity, Vector3.Zero, 1);

    public static BonePose Blend(in BonePose from, in BonePose to, float share) => new(
        Quaternion.Slerp(from.Turn, to.Turn, share),
        Vector3.Lerp(from.Move, to.Move, share),
        float.Lerp(from.Size, to.Size, share));
}
