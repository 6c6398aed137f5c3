using System.Numerics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.Tweening;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using Hexbond.Simulation.Battle.Listening;

namespace Hexbond.Game.Presentation.Bars;

/// <summary>A number that pops up at a hero's bar, jumps away from the blow and fades.</summary>
public sealed class DamageTextRoot : Component
{
    /// <summary>In units of the UI.</summary>
    private const float Scatter = 0.3f;

    /// <summary>How often a punch turns in a second.</summary>
    private const int PunchVibrations = 10;

    private DamageTextPool _ownerPool = null!;
    private DamageTextType _type;
    private CanvasGroup _txtGroup = null!;
    private Vector2 _travel;
    private Vector2 _aside;

    [Child]
    public Text Txt { get; set; } = null!;

    /// <summary>What marks a critical hit; only physical damage has it.</summary>
    public CanvasGroup? CritGroup { get; set; }

    /// <summary>The text's scale is its value divided by this, within the limits below.</summary>
    public int MaxFontValue { get; set; } = 100;

    public float MinScale { get; set; } = 1.15f;
    public float MaxScale { get; set; } = 1.6f;

    internal bool IsReadable => _txtGroup.Alpha > 0.3f;

    /// <summary>What the text covers from now on while it can be read, in the space of the pool's root.</summary>
    internal Rect Room
    {
        get
        {
            var size = Txt.PreferredSize * Transform.LocalScale.X;
            var center = new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y) + _aside;
            var text = Rect.FromSize(center - size / 2, size);
            return new Rect(text.Min + Vector2.Min(_travel, default), text.Max + Vector2.Max(_travel, default));
        }
    }

    public void Init(DamageTextPool ownerPool, DamageTextType type)
    {
        (_ownerPool, _type) = (ownerPool, type);
        _txtGroup = Owner.Get<CanvasGroup>()!;
        _txtGroup.Alpha = 0;
    }

    public void Show(DamageTextInfo info, Transform anchor)
    {
        var isCure = info.DamageTextType == DamageTextType.Cure;
        Txt.Content = FormattableString.Invariant($"{(isCure ? "+" : "")}{info.DamageValue}");
        Transform.Position = anchor.Position + (isCure ? -Vector3.UnitY : new Vector3(Draw(), Draw() - 0.5f, 0));
        var scale = MaxFontValue == 0 ? MinScale : (float)info.DamageValue / MaxFontValue;
        Transform.LocalScale = new Vector3(Math.Clamp(scale, MinScale, MaxScale));
        _txtGroup.Alpha = 1;
        _travel = isCure ? new Vector2(0, 60) : new Vector2(info.DamageTextDir == DamageTextDir.Right ? 45 : -45, 15);
        MoveAside(default);

        // The newest number lies on top.
        Owner.SiblingIndex = int.MaxValue;
        (isCure ? Rise() : Jump(info)).OwnedBy(Owner).OnComplete(Recycle);
    }

    /// <summary>Shifts what is seen. The way that it travels stays the same.</summary>
    internal void MoveAside(Vector2 way)
    {
        _aside = way;
        StayAside();
    }

    public void Recycle()
    {
        CritGroup?.Alpha = 0;
        _txtGroup.Alpha = 0;
        _ownerPool.PushOne(_type, this);
    }

    private float Draw() => (_ownerPool.Random.NextSingle() * 2 - 1) * Scatter;

    private Sequence Rise()
    {
        var y = Transform.LocalPosition.Y;
        return Host.Tweens.Sequence()
            .At(0, Punch(0.3f, seconds: 0.1))
            .At(0, MoveY(y, y + 100, seconds: 0.5))
            .At(0.1, Host.Tweens.Fade(_txtGroup, 0, 0.5));
    }

    private Sequence Jump(DamageTextInfo info)
    {
        if (info is { DamageTextType: DamageTextType.AD, Crit: true })
            CritGroup?.Alpha = 1;
        var (x, y) = (Transform.LocalPosition.X, Transform.LocalPosition.Y);
        var aside = info.DamageTextDir == DamageTextDir.Right ? 70 : -70;
        return Host.Tweens.Sequence()
            .At(0, Punch(1.5f, seconds: 0.2))
            .At(0.2, MoveX(x, x + aside, seconds: 0.6).Ease(Ease.Linear))
            .At(0.2, Host.Tweens.Fade(_txtGroup, 0, 0.6).Ease(Ease.CubicIn))
            .At(0.2, MoveY(y, y + 30, seconds: 0.3).Ease(Ease.CubicOut))
            .At(0.5, MoveY(y + 30, y - 80, seconds: 0.3).Ease(Ease.CubicIn));
    }

    /// <summary>A scale must not carry the text along.</summary>
    private void StayAside()
    {
        Txt.Transform.LocalPosition = new Vector3(_aside / Transform.LocalScale.X, 0);
        CritGroup?.Transform.LocalPosition = Txt.Transform.LocalPosition;
    }

    private Tween Punch(float amount, double seconds) => Host.Tweens
        .PunchScale(Transform, new Vector3(amount), seconds, (int)Math.Round(PunchVibrations * seconds))
        .OnUpdate(StayAside);

    private Tween MoveX(float from, float to, double seconds) =>
        Host.Tweens.Float(from, to, seconds, x => Transform.LocalPosition = Transform.LocalPosition with { X = x });

    private Tween MoveY(float from, float to, double seconds) =>
        Host.Tweens.Float(from, to, seconds, y => Transform.LocalPosition = Transform.LocalPosition with { Y = y });
}
