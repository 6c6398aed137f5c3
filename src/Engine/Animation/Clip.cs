using System.Numerics;

namespace Hexbond.Engine.Animation;

/// <summary>
/// A skeletal animation: key poses joined by monotone cubic Hermite splines. They never overshoot, so a foot that
/// stands on the ground in two keys stays there between them.
/// </summary>
public sealed class Clip
{
    private readonly ClipKey[] _keys;
    private readonly (Vector4 Rotation, Vector4 Translation)[][] _slopes;
    private readonly float[] _stretchSlopes;

    public Clip(string name, ClipKey[] keys, bool loops, string? next, IReadOnlyDictionary<string, float> events)
    {
        (Name, Loops, Next, Events) = (name, loops, next, events);
        _keys = keys;
        for (var i = 1; i < keys.Length; i++)
            TakeShortestArc(keys[i - 1].Pose.Bones, keys[i].Pose.Bones);
        _slopes = new (Vector4, Vector4)[keys.Length][];
        _stretchSlopes = new float[keys.Length];
        for (var i = 0; i < keys.Length; i++)
            FindSlopes(i);
    }

    public string Name { get; }

    public bool Loops { get; }

    /// <summary>The clip that follows by itself when this one is over; without one the last pose stays.</summary>
    public string? Next { get; }

    /// <summary>Named moments in seconds, such as the one in which a blow lands.</summary>
    public IReadOnlyDictionary<string, float> Events { get; }

    public float Length => _keys[^1].Time;

    public void Sample(float time, Pose into)
    {
        time = Loops ? time % Length : float.Clamp(time, 0, Length);
        var next = 1;
        while (next < _keys.Length - 1 && _keys[next].Time < time)
            next++;
        var (from, to) = (_keys[next - 1], _keys[next]);
        float span = to.Time - from.Time, t = (time - from.Time) / span;

        // Cubic Hermite weights: start, slope at the start, end, slope at the end.
        float end = t * t * (3 - 2 * t), start = 1 - end;
        float leave = t * (1 - t) * (1 - t) * span, arrive = t * t * (t - 1) * span;
        var (startSlopes, endSlopes) = (_slopes[next - 1], _slopes[next]);
        for (var i = 0; i < into.Bones.Length; i++)
        {
            ref readonly BonePose a = ref from.Pose.Bones[i], b = ref to.Pose.Bones[i];
            var rotation = a.Rotation.AsVector4() * start + b.Rotation.AsVector4() * end
                + startSlopes[i].Rotation * leave + endSlopes[i].Rotation * arrive;
            var translation = TranslationAndScale(a) * start + TranslationAndScale(b) * end
                + startSlopes[i].Translation * leave + endSlopes[i].Translation * arrive;
            into.Bones[i] = new BonePose(
                Quaternion.Normalize(rotation.AsQuaternion()), translation.AsVector3(), translation.W);
        }

        into.Stretch = from.Pose.Stretch * start + to.Pose.Stretch * end
            + _stretchSlopes[next - 1] * leave + _stretchSlopes[next] * arrive;
    }

    /// <summary>q and −q are the same rotation; neighboring keys must agree, or the bone takes the long arc.</summary>
    private static void TakeShortestArc(BonePose[] from, BonePose[] to)
    {
        for (var i = 0; i < to.Length; i++)
            if (Quaternion.Dot(from[i].Rotation, to[i].Rotation) < 0)
                to[i] = to[i] with { Rotation = -to[i].Rotation };
    }

    private static Vector4 TranslationAndScale(in BonePose bone) => new(bone.Translation, bone.Scale);

    /// <summary>Finds the tangents at a key; they are flat where a clip starts or ends.</summary>
    private void FindSlopes(int key)
    {
        var last = _keys.Length - 1;
        var here = _keys[key].Pose;
        var slopes = _slopes[key] = new (Vector4, Vector4)[here.Bones.Length];
        if (!Loops && (key == 0 || key == last))
            return;
        // The first and the last key of a loop are the same moment.
        ClipKey before = _keys[key > 0 ? key - 1 : last - 1], after = _keys[key < last ? key + 1 : 1];
        var behind = (key > 0 ? _keys[key].Time : Length) - before.Time;
        var ahead = after.Time - (key < last ? _keys[key].Time : 0);
        _stretchSlopes[key] = Slope(
            (here.Stretch - before.Pose.Stretch) / behind, (after.Pose.Stretch - here.Stretch) / ahead);
        for (var i = 0; i < slopes.Length; i++)
        {
            BonePose bone = here.Bones[i], previous = before.Pose.Bones[i], following = after.Pose.Bones[i];
            var rotation = bone.Rotation.AsVector4();
            slopes[i] = (
                Slope(
                    (rotation - Near(previous.Rotation, bone.Rotation)) / behind,
                    (Near(following.Rotation, bone.Rotation) - rotation) / ahead),
                Slope(
                    (TranslationAndScale(bone) - TranslationAndScale(previous)) / behind,
                    (TranslationAndScale(following) - TranslationAndScale(bone)) / ahead));
        }
    }

    private static Vector4 Near(Quaternion rotation, Quaternion other) =>
        (Quaternion.Dot(rotation, other) < 0 ? -rotation : rotation).AsVector4();

    private static Vector4 Slope(Vector4 before, Vector4 after) => new(
        Slope(before.X, after.X), Slope(before.Y, after.Y), Slope(before.Z, after.Z), Slope(before.W, after.W));

    /// <summary>
    /// Flat at an extremum, else the harmonic mean of both secants (Fritsch-Butland), which prevents overshoot.
    /// </summary>
    private static float Slope(float before, float after) =>
        before * after <= 0 ? 0 : 2 * before * after / (before + after);
}

public readonly record struct ClipKey(float Time, Pose Pose);
