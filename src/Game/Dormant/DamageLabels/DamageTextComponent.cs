using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI;
using Hexbond.Game.App;
using Hexbond.Game.Presentation.Bars;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Game.Dormant.DamageLabels;

/// <summary>
/// Pools labels by key, shows them over units, and can stack those that are alive. A battle's own numbers are the
/// <see cref="HPWindow"/>'s, not these.
/// </summary>
public sealed class DamageTextComponent : KeystoneComponent
{
    private const int MaxIdle = 10;

    private readonly Dictionary<string, ObjectPool> _damageTextPool = [];
    private readonly List<UITextDamage> _activeTextDamage = [];

    /// <summary>What the labels hang under; by default one of this component's own, below all windows.</summary>
    public Canvas? Canvas { get; set; }

    /// <summary>The main camera by default.</summary>
    public Camera? DamageCamera { get; set; }

    /// <summary>False: a label stays where its unit was when it appeared.</summary>
    public bool FollowsTarget { get; set; }

    /// <summary>False stacks the labels, the oldest on top.</summary>
    public bool Overlaping { get; set; } = true;

    /// <summary>The distance between stacked labels.</summary>
    public float OffsetUnits { get; set; } = 100;

    /// <summary>How quickly a label moves to its place in the stack, per second.</summary>
    public float Damping { get; set; } = 20;

    public List<TextDamageType> TextTypes { get; set; } = [];

    /// <summary>Oldest first.</summary>
    public IReadOnlyList<UITextDamage> ActiveTextDamage => _activeTextDamage;

    public override void Init()
    {
        DamageCamera ??= Host.Stage.MainCamera;
        Shutdown();
        TextTypes.ForEach(InitDamage);
    }

    public override void Shutdown()
    {
        foreach (var pool in _damageTextPool.Values)
            pool.Dispose();
        _damageTextPool.Clear();
    }

    /// <summary>Makes the pool of one key.</summary>
    public void InitDamage(TextDamageType type)
    {
        Canvas ??= (Canvas)Owner.AddChild("Damage Labels").Add(new Canvas { SortingOrder = -1 });
        if (_damageTextPool.ContainsKey(type.KeyType))
            Host.Log.Warning($"已存在Key={type.KeyType}的对象池...");
        else
            _damageTextPool[type.KeyType] = new ObjectPool(new DamageTextFactory(type.Prefab, Canvas.Owner), MaxIdle);
    }

    /// <param name="key">Says which pool.</param>
    /// <param name="sizeScale">Has no effect: all labels have one size.</param>
    public UITextDamage? AllocateDamageText(string key, float sizeScale = 1)
    {
        if (!_damageTextPool.TryGetValue(key, out var pool))
        {
            Host.Log.Warning($"没有知道Key={key}的对象池...");
            return null;
        }

        var label = pool.Take().Get<UITextDamage>()!;
        label.Init(scale: 1);
        (label.Canvas, label.Cam, label.FollowsTarget) = (Canvas!, DamageCamera, FollowsTarget);
        label.Owner.Active = true;
        return label;
    }

    public void Add(string text, BaseEntity unit, string? key, float scale = 1)
    {
        if (string.IsNullOrEmpty(key) || AllocateDamageText(key, scale) is not { } label)
            return;
        _activeTextDamage.Add(label);
        label.EventOnEnd += Label_eventOnEnd;
        label.Show(text, unit.transform);
    }

    /// <summary>Takes back a label that has ended.</summary>
    public void Label_eventOnEnd(UITextDamage label)
    {
        label.EventOnEnd -= Label_eventOnEnd;
        _activeTextDamage.Remove(label);
        label.Owner.Get<PooledObject>()!.Free();
    }

    protected override void OnLateUpdate()
    {
        if (Overlaping)
            return;
        var fraction = MathF.Min(1, Host.Clock.DeltaTime * Damping);
        var place = _activeTextDamage.Count;
        foreach (var label in _activeTextDamage)
            label.Offset = float.Lerp(label.Offset, OffsetUnits * place--, fraction);
    }
}

/// <summary>A kind of label: its key and its template.</summary>
public sealed record TextDamageType(string KeyType, SceneObject Prefab);
