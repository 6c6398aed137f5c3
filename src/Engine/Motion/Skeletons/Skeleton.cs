using System.Numerics;

namespace Hexbond.Engine.Motion.Skeletons;

/// <summary>The bones of a figure, standing at rest with its feet on the origin and facing +z.</summary>
public sealed class Skeleton(Bone[] bones, Limb[] limbs)
{
    private const float LongestReach = 1.35f; // toy limbs may grow a little: it makes for a brave stride

    public ReadOnlySpan<Bone> Bones => bones;

    public int Find(string name) => Array.FindIndex(bones, bone => bone.Name == name);

    /// <summary>
    /// Finds how each bone carries the mesh along, in the figure's own space. Since no bone is turned at rest, a bone's
    /// matrix only turns about its joint and then follows the parent.
    /// </summary>
    public void Solve(Pose pose, Span<Matrix4x4> skin)
    {
        var width = 1 / MathF.Sqrt(pose.Stretch);
        var figure = Matrix4x4.CreateScale(width, pose.Stretch, width);
        for (var i = 0; i < bones.Length; i++)
            skin[i] = Turned(pose.Bones[i], bones[i].Joint) * (bones[i].Parent < 0 ? figure : skin[bones[i].Parent]);
        foreach (var limb in limbs)
            Reach(limb, pose.Bones[limb.End], skin);
    }

    private static Matrix4x4 Turned(in BonePose bone, Vector3 joint)
    {
        var matrix = Matrix4x4.CreateScale(bone.Size) * Matrix4x4.CreateFromQuaternion(bone.Turn);
        matrix.Translation = joint - Vector3.TransformNormal(joint, matrix) + bone.Move;
        return matrix;
    }

    /// <summary>The end stands relative to the whole figure (bone 0); the upper bone's joint follows its parent.</summary>
    private void Reach(Limb limb, in BonePose end, Span<Matrix4x4> skin)
    {
        Vector3 hip = bones[limb.Upper].Joint, knee = bones[limb.Lower].Joint, foot = bones[limb.End].Joint;
        float upper = Vector3.Distance(hip, knee), lower = Vector3.Distance(knee, foot);
        Matrix4x4.Invert(skin[0], out var toFigure);
        var from = Vector3.Transform(hip, skin[bones[limb.Upper].Parent] * toFigure);
        var way = foot + end.Move - from;
        var grown = float.Clamp(way.Length() / (upper + lower), 1, LongestReach);
        (upper, lower) = (upper * grown, lower * grown);
        var distance = float.Clamp(way.Length(), MathF.Abs(upper - lower) + 1e-3f, upper + lower - 1e-3f);
        way = Vector3.Normalize(way);

        // The joint in the middle bends forwards, away from the straight line between hip and foot.
        var along = (upper * upper - lower * lower + distance * distance) / (2 * distance);
        var forward = Vector3.Transform(Vector3.UnitZ, end.Turn);
        var bend = Vector3.Normalize(forward - way * Vector3.Dot(forward, way));
        var middle = from + way * along + bend * MathF.Sqrt(MathF.Max(0, upper * upper - along * along));
        var reached = from + way * distance;

        skin[limb.Upper] = Aimed(hip, knee, from, middle) * skin[0];
        skin[limb.Lower] = Aimed(knee, foot, middle, reached) * skin[0];
        skin[limb.End] = Turned(end with { Move = reached - foot }, foot) * skin[0];
    }

    /// <summary>Carries a bone that runs from joint to tip at rest to a new joint and tip.</summary>
    private static Matrix4x4 Aimed(Vector3 joint, Vector3 tip, Vector3 newJoint, Vector3 newTip)
    {
        Vector3 rest = Vector3.Normalize(tip - joint), now = Vector3.Normalize(newTip - newJoint);
        var turn = new Quaternion(Vector3.Cross(rest, now), 1 + Vector3.Dot(rest, now));
        var matrix = Matrix4x4.CreateFromQuaternion(Quaternion.Normalize(turn));
        matrix.Translation = newJoint - Vector3.TransformNormal(joint, matrix);
        return matrix;
    }
}
