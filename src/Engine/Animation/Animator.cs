using System.Numerics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Animation;

/// <summary>Plays a figure's skeletal clips in layers, and computes the skinning matrices.</summary>
public sealed class Animator : Component
{
    private readonly Dictionary<string, AnimatorParameter> _parameters = [];
    private readonly List<AnimatorLayer> _layers = [];
    private Pose _pose = null!;
    private Matrix4x4[] _skin = [];

    public Skeleton Skeleton
    {
        get;
        set
        {
            field = value;
            _pose = new Pose(value.Bones.Length);
            _layers.Clear();
            _layers.Add(new AnimatorLayer(value, rootBone: 0) { Weight = 1 });
            _skin = new Matrix4x4[value.Bones.Length];
            value.Solve(_pose, _skin);
        }
    } = null!;

    public ClipSet Clips { get; set; } = null!;

    /// <summary>The first is the base layer, which comes with the skeleton and moves all of it.</summary>
    public IReadOnlyList<AnimatorLayer> Layers => _layers;

    /// <summary>The clip of the base layer, or none before the first.</summary>
    public Clip? Clip => _layers is [var first, ..] ? first.Clip : null;

    public float Speed { get; set; } = 1;

    /// <summary>
    /// Adjusts the pose after the clip has been sampled: hair that swings, a head that follows somebody.
    /// </summary>
    public event Action<Pose, float>? Posed;

    public IReadOnlyCollection<AnimatorParameter> Parameters => _parameters.Values;

    /// <summary>The skinning matrix of each bone, in the figure's local space.</summary>
    public ReadOnlySpan<Matrix4x4> Skin => _skin;

    /// <summary>Starts a clip from its beginning, also when it is playing already.</summary>
    public void Play(string clip, float fadeSeconds = 0, int layer = 0) =>
        _layers[layer].Play(Clips[clip], fadeSeconds);

    /// <summary>Adds a layer of weight 0 on top, for a bone and all that hang on it. Returns its index.</summary>
    public int AddLayer(string rootBone)
    {
        var bone = Skeleton.Find(rootBone);
        if (bone < 0)
            throw new ArgumentException($"There is no bone '{rootBone}'.", nameof(rootBone));
        _layers.Add(new AnimatorLayer(Skeleton, bone));
        return _layers.Count - 1;
    }

    /// <summary>The base layer keeps its weight of 1, and a layer that the animator lacks is ignored.</summary>
    public void SetLayerWeight(int layer, float weight)
    {
        if (layer > 0 && layer < _layers.Count)
            _layers[layer].Weight = weight;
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
        foreach (var layer in _layers)
            layer.Advance(seconds, Speed, Clips, _pose);
        Posed?.Invoke(_pose, seconds);
        Skeleton.Solve(_pose, _skin);
    }
}
