using System.Numerics;

namespace Hexbond.Engine.Motion.Skeletons;

/// <summary>
/// A movement: postures at certain times, joined by smooth curves that never swing beyond a key, so that a foot that
/// stands on the ground in two keys stays there between them.
/// </summary>
public sealed class Clip
{
    private readonly ClipKey[] _keys;
    private readonly (Vector4 Turn, Vector3 Move, float Stretch)[][] _slopes;

    public Clip(string name, ClipKey[] keys, bool loops, string? next, IReadOnlyDictionary<string, float> marks)
    {
        (Name, Loops, Next, Marks) = (name, loops, next, marks);
        _keys = keys;
        for (int i = 1; i < keys.Length; i++)
            TakeShortWay(keys[i - 1].Pose.Bones, keys[i].Pose.Bones);
        _slopes = [.. keys.Select((_, i) => Slopes(i))];
    }

    public string Name { get; }

    public bool Loops { get; }

    /// <summary>The clip that follows by itself when this one is over; without one the last posture stays.</summary>
    public string? Next { get; }

    /// <summary>Named moments in seconds, such as the one in which a blow lands.</summary>
    public IReadOnlyDictionary<string, float> Marks { get; }

    public float Length => _keys[^1].Time;

    public void Sample(float time, Pose into)
    {
        time = Loops ? time % Length : float.Clamp(time, 0, Length);
        int next = 1;
        while (next < _keys.Length - 1 && _keys[next].Time < time)
            next++;
        (ClipKey from, ClipKey to) = (_keys[next - 1], _keys[next]);
        float span = to.Time - from.Time, t = (time - from.Time) / span;

        // Cubic Hermite weights: start, slope at the start, end, slope at the end.
        float end = t * t * (3 - 2 * t), start = 1 - end;
        float leave = t * (1 - t) * (1 - t) * span, arrive = t * t * (t - 1) * span;
        var (startSlopes, endSlopes) = (_slopes[next - 1], _slopes[next]);
        for (int i = 0; i < into.Bones.Length; i++)
        {
            ref readonly BonePose a = ref from.Pose.Bones[i], b = ref to.Pose.Bones[i];
            Vector4 turn = a.Turn.AsVector4() * start + b.Turn.AsVector4() * end
                + startSlopes[i].Turn * leave + endSlopes[i].Turn * arrive;
            Vector3 move = a.Move * start + b.Move * end + startSlopes[i].Move * leave + endSlopes[i].Move * arrive;
            into.Bones[i] = new BonePose(Quaternion.Normalize(turn.AsQuaternion()), move);
        }
        into.Stretch = from.Pose.Stretch * start + to.Pose.Stretch * end
            + startSlopes[0].Stretch * leave + endSlopes[0].Stretch * arrive;
    }

    /// <summary>A turn can be written as q or −q; neighbours must agree, or the bone takes the long way round.</summary>
    private static void TakeShortWay(BonePose[] from, BonePose[] to)
    {
        for (int i = 0; i < to.Length; i++)
            if (Quaternion.Dot(from[i].Turn, to[i].Turn) < 0)
                to[i] = to[i] with { Turn = -to[i].Turn };
    }

    private (Vector4, Vector3, float)[] Slopes(int key)
    {
        int last = _keys.Length - 1;
        bool inside = key > 0 && key < last;
        Pose here = _keys[key].Pose;
        var slopes = new (Vector4, Vector3, float)[here.Bones.Length];
        if (!inside && !Loops)
            return slopes;
        // The first and the last key of a loop are the same moment.
        ClipKey before = _keys[key > 0 ? key - 1 : last - 1], after = _keys[key < last ? key + 1 : 1];
        float ahead = after.Time - (key < last ? _keys[key].Time : 0);
        float behind = (key > 0 ? _keys[key].Time : Length) - before.Time;
        float stretch = Slope(here.Stretch - before.Pose.Stretch, behind, after.Pose.Stretch - here.Stretch, ahead);
        for (int i = 0; i < slopes.Length; i++)
        {
            BonePose bone = here.Bones[i], previous = before.Pose.Bones[i], following = after.Pose.Bones[i];
            Vector4 turn = bone.Turn.AsVector4();
            Vector4 into = turn - Near(previous.Turn, bone.Turn), outOf = Near(following.Turn, bone.Turn) - turn;
            Vector3 reached = bone.Move - previous.Move, left = following.Move - bone.Move;
            slopes[i] = (
                new Vector4(
                    Slope(into.X, behind, outOf.X, ahead), Slope(into.Y, behind, outOf.Y, ahead),
                    Slope(into.Z, behind, outOf.Z, ahead), Slope(into.W, behind, outOf.W, ahead)),
                new Vector3(
                    Slope(reached.X, behind, left.X, ahead), Slope(reached.Y, behind, left.Y, ahead),
                    Slope(reached.Z, behind, left.Z, ahead)),
                stretch);
        }
        return slopes;
    }

    private static Vector4 Near(Quaternion turn, Quaternion other)
        => (Quaternion.Dot(turn, other) < 0 ? -turn : turn).AsVector4();

    /// <summary>Level at a turning point, else the harmonic mean of both sides: this is what keeps curves within their keys.</summary>
    private static float Slope(float before, float beforeSeconds, float after, float afterSeconds)
    {
        float a = before / beforeSeconds, b = after / afterSeconds;
        return a * b <= 0 ? 0 : 2 * a * b / (a + b);
    }
}
