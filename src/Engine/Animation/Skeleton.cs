using System.Numerics;

namespace Hexbond.Engine.Animation;

/// <summary>The bones of a figure, standing at rest with its feet on the origin and facing +z.</summary>
public sealed class Skeleton(Bone[] bones, TwoBoneIk[] limbs)
{
    private const float LongestReach = 1.35f; // toy limbs may grow a little: it makes for a brave stride

    public ReadOnlySpan<Bone> Bones => bones;

    public int Find(string name) => Array.FindIndex(bones, bone => bone.Name == name);

    /// <summary>
    /// Computes the skinning matrices, in the figure's local space. No bone is rotated in the rest pose, so a bone's
    /// matrix only rotates about its joint and then follows the parent.
    /// </summary>
    public void Solve(Pose pose, Span<Matrix4x4> skin)
    {
        var width = 1 / MathF.Sqrt(pose.Stretch);
        var figure = Matrix4x4.CreateScale(width, pose.Stretch, width);
        for (var i = 0; i < bones.Length; i++)
            skin[i] =
                LocalMatrix(pose.Bones[i], bones[i].Joint) * (bones[i].Parent < 0 ? figure : skin[bones[i].Parent]);
        foreach (var limb in limbs)
            SolveTwoBoneIk(limb, pose.Bones[limb.End], skin);
    }

    private static Matrix4x4 LocalMatrix(in BonePose bone, Vector3 joint)
    {
        var matrix = Matrix4x4.CreateScale(bone.Scale) * Matrix4x4.CreateFromQuaternion(bone.Rotation);
        matrix.Translation = joint - Vector3.TransformNormal(joint, matrix) + bone.Translation;
        return matrix;
    }

    /// <summary>
    /// Analytic two-bone IK by the law of cosines. The target is relative to the whole figure (bone 0); the upper
    /// bone's joint follows its parent.
    /// </summary>
    private void SolveTwoBoneIk(TwoBoneIk limb, in BonePose end, Span<Matrix4x4> skin)
    {
        Vector3 hip = bones[limb.Upper].Joint, knee = bones[limb.Lower].Joint, foot = bones[limb.End].Joint;
        float upper = Vector3.Distance(hip, knee), lower = Vector3.Distance(knee, foot);
        Matrix4x4.Invert(skin[0], out var toFigure);
        var from = Vector3.Transform(hip, skin[bones[limb.Upper].Parent] * toFigure);
        var direction = foot + end.Translation - from;
        var grown = float.Clamp(direction.Length() / (upper + lower), 1, LongestReach);
        (upper, lower) = (upper * grown, lower * grown);
        var distance = float.Clamp(direction.Length(), MathF.Abs(upper - lower) + 1e-3f, upper + lower - 1e-3f);
        direction = Vector3.Normalize(direction);

        // The joint in the middle bends forwards, away from the straight line between hip and foot.
        var along = (upper * upper - lower * lower + distance * distance) / (2 * distance);
        var forward = Vector3.Transform(Vector3.UnitZ, end.Rotation);
        var bend = Vector3.Normalize(forward - direction * Vector3.Dot(forward, direction));
        var middle = from + direction * along + bend * MathF.Sqrt(MathF.Max(0, upper * upper - along * along));
        var reached = from + direction * distance;

        skin[limb.Upper] = Aimed(hip, knee, from, middle) * skin[0];
        skin[limb.Lower] = Aimed(knee, foot, middle, reached) * skin[0];
        skin[limb.End] = LocalMatrix(end with { Translation = reached - foot }, foot) * skin[0];
    }

    /// <summary>Carries a bone that runs from joint to tip at rest to a new joint and tip.</summary>
    private static Matrix4x4 Aimed(Vector3 joint, Vector3 tip, Vector3 newJoint, Vector3 newTip)
    {
        Vector3 rest = Vector3.Normalize(tip - joint), now = Vector3.Normalize(newTip - newJoint);
        var rotation = new Quaternion(Vector3.Cross(rest, now), 1 + Vector3.Dot(rest, now));
        var matrix = Matrix4x4.CreateFromQuaternion(Quaternion.Normalize(rotation));
        matrix.Translation = newJoint - Vector3.TransformNormal(joint, matrix);
        return matrix;
    }
}

/// <summary>
/// A bone rotates about its joint, and is unrotated in the rest pose. A parent comes before its children.
/// </summary>
/// <param name="Name">Bones of a pair end in L and R.</param>
public readonly record struct Bone(string Name, int Parent, Vector3 Joint);

/// <summary>
/// A two-bone IK chain that reaches for its end bone: a leg whose foot stays planted while the hips move.
/// </summary>
public readonly record struct TwoBoneIk(int Upper, int Lower, int End);
