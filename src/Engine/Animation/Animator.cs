using System.Numerics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Animation;

/// <summary>Plays a figure's skeletal clips, cross-fades between them, and computes the skinning matrices.</summary>
public sealed class Animator : Component
{
    private readonly Dictionary<string, AnimatorParameter> _parameters = [];
    private Pose _pose = null!;
    private Pose _previous = null!;
    private Matrix4x4[] _skin = [];
    private float _fadeSeconds;
    private float _sinceFade;

    public Skeleton Skeleton
    {
        get;
        set
        {
            field = value;
            _pose = new Pose(value.Bones.Length);
            _previous = new Pose(value.Bones.Length);
            _skin = new Matrix4x4[value.Bones.Length];
            value.Solve(_pose, _skin);
        }
    } = null!;

    public ClipSet Clips { get; set; } = null!;

    /// <summary>The clip that plays now, or none before the first.</summary>
    public Clip? Clip { get; private set; }

    /// <summary>Seconds since the clip began.</summary>
    public float Time { get; set; }

    public float Speed { get; set; } = 1;

    /// <summary>
    /// Adjusts the pose after the clip has been sampled: hair that swings, a head that follows somebody.
    /// </summary>
    public event Action<Pose, float>? Posed;

    public IReadOnlyCollection<AnimatorParameter> Parameters => _parameters.Values;

    /// <summary>The skinning matrix of each bone, in the figure's local space.</summary>
    public ReadOnlySpan<Matrix4x4> Skin => _skin;

    /// <summary>Starts a clip from its beginning, also when it is playing already.</summary>
    public void Play(string clip, float fadeSeconds = 0)
    {
        _previous.CopyFrom(_pose);
        _fadeSeconds = Clip is null ? 0 : fadeSeconds;
        _sinceFade = 0;
        Clip = Clips[clip];
        Time = 0;
    }

    public void AddParameter(AnimatorParameter parameter) => _parameters.Add(parameter.Name, parameter);

    public float Get(string parameter) => _parameters[parameter].Value;

    public void Set(string parameter, float value) => _parameters[parameter].Value = value;

    public void Set(string parameter, bool value) => Set(parameter, value ? 1f : 0f);

    protected override void OnLateUpdate() => Advance(Host.Clock.DeltaTime);

    /// <summary>Advances by some seconds: for portraits that are rendered without waiting for a frame.</summary>
    public void Advance(float seconds)
    {
        if (Clip is null)
            return;
        Time += seconds * Speed;
        _sinceFade += seconds;
        if (!Clip.Loops && Clip.Next is { } next && Time >= Clip.Length)
        {
            var rest = Time - Clip.Length;
            Play(next);
            Time = rest;
        }

        Clip.Sample(Time, _pose);
        if (_sinceFade < _fadeSeconds)
            _pose.BlendTo(_previous, FadeWeight(_sinceFade / _fadeSeconds));
        Posed?.Invoke(_pose, seconds);
        Skeleton.Solve(_pose, _skin);
    }

    private static float FadeWeight(float progress) => 1 - progress * progress * (3 - 2 * progress);
}
