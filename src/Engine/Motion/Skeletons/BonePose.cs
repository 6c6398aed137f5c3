using System.Numerics;

namespace Hexbond.Engine.Motion.Skeletons;

/// <summary>How far a bone is turned and moved from its rest.</summary>
public readonly record struct BonePose(Quaternion Turn, Vector3 Move)
{
    public static readonly BonePose Rest = new(Quaternion.Identity, Vector3.Zero);

    public static BonePose Blend(in BonePose from, in BonePose to, float share)
        => new(Quaternion.Slerp(from.Turn, to.Turn, share), Vector3.Lerp(from.Move, to.Move, share));
}
