using System.Numerics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using Hexbond.Simulation.Battle.Listening;

namespace Hexbond.Game.Screens.Battle;

/// <summary>A number that pops up at a hero's bar, jumps away from the blow and fades.</summary>
internal sealed class DamageTextRoot : Component
{
    private const float Aside = 60;
    private const float Leap = 46;
    private const float Rise = 90;
    private const int Scatter = 16;
    private const double Seconds = 0.8;

    [Child]
    public Text Number { get; set; } = null!;

    /// <summary>The harm that is seen in the text's own size.</summary>
    public float NormalDamage { get; set; } = 100;
    public float MinScale { get; set; } = 0.7f;
    public float MaxScale { get; set; } = 1.5f;

    public void Show(DamageTextInfo info, Vector2 bar)
    {
        var isCure = info.DamageTextType == DamageTextType.Cure;
        Number.Content = isCure ? $"+{info.DamageValue}" : $"{info.DamageValue}";
        if (Owner.Find("Crit") is { } crit)
            crit.Active = info.Crit;
        Transform.LocalScale = new Vector3(Math.Clamp(info.DamageValue / NormalDamage, MinScale, MaxScale));
        var rect = Owner.Get<RectTransform>()!;
        var start = bar + new Vector2(Random.Shared.Next(-Scatter, Scatter + 1), 0);
        rect.AnchoredPosition = start;
        var side = isCure ? 0 : info.DamageTextDir == DamageTextDir.Right ? Aside : -Aside;

        Host.Tweens.PunchScale(Transform, Transform.LocalScale * 0.6f, 0.22, vibrations: 2);
        Host.Tweens.Float(0, 1, Seconds, fraction =>
        {
            var height = isCure ? Rise * fraction : Leap * MathF.Sin(fraction * MathF.PI);
            rect.AnchoredPosition = start + new Vector2(side * fraction, height);
            Owner.Get<CanvasGroup>()!.Alpha = MathF.Min(1, 4 * (1 - fraction));
        }).OwnedBy(Owner).OnComplete(Owner.Destroy);
    }
}
