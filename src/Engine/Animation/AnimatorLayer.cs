namespace Hexbond.Engine.Animation;

/// <summary>
/// Plays one clip at a time for an <see cref="Animator"/>, and cross-fades to the next. It overrides the layers below
/// it by its weight, on the bones of its mask: a blow from the chest up while the legs run.
/// </summary>
public sealed class AnimatorLayer
{
    private readonly Pose _pose;
    private readonly Pose _previous;
    private readonly bool[] _mask;
    private float _fadeSeconds;
    private float _sinceFade;

    /// <param name="rootBone">It moves this bone and all that hang on it.</param>
    internal AnimatorLayer(Skeleton skeleton, int rootBone)
    {
        var bones = skeleton.Bones;
        (_pose, _previous, _mask) = (new Pose(bones.Length), new Pose(bones.Length), new bool[bones.Length]);
        for (var i = 0; i < bones.Length; i++)
            _mask[i] = rootBone == 0 || i == rootBone || bones[i].Parent >= 0 && _mask[bones[i].Parent];
    }

    /// <summary>The clip that plays now, or none before the first.</summary>
    public Clip? Clip { get; private set; }

    /// <summary>Seconds since the clip began.</summary>
    public float Time { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float Weight { get; internal set => field = float.Clamp(value, 0, 1); }

    internal void Play(Clip clip, float fadeSeconds)
    {
        _previous.CopyFrom(_pose);
        _fadeSeconds = Clip is null ? 0 : fadeSeconds;
        (Clip, Time, _sinceFade) = (clip, 0, 0);
    }

    /// <summary>Advances the clip, and lays its pose over that of the layers below.</summary>
    internal void Advance(float seconds, float speed, ClipSet clips, Pose below)
    {
        if (Clip is null)
            return;
        Time += seconds * speed;
        _sinceFade += seconds;
        if (!Clip.Loops && Clip.Next is { } next && Time >= Clip.Length)
        {
            var rest = Time - Clip.Length;
            Play(clips[next], fadeSeconds: 0);
            Time = rest;
        }

        Clip.Sample(Time, _pose);
        if (_sinceFade < _fadeSeconds)
            _pose.BlendTo(_previous, FadeWeight(_sinceFade / _fadeSeconds));
        Override(below);
    }

    private static float FadeWeight(float progress) => 1 - progress * progress * (3 - 2 * progress);

    private void Override(Pose below)
    {
        for (var i = 0; i < _mask.Length; i++)
        {
            if (_mask[i])
                below.Bones[i] = Weight == 1 ? _pose.Bones[i] : BonePose.Blend(below.Bones[i], _pose.Bones[i], Weight);
        }

        // Squash and stretch belong to the whole figure.
        if (_mask[0])
            below.Stretch = float.Lerp(below.Stretch, _pose.Stretch, Weight);
    }
}
