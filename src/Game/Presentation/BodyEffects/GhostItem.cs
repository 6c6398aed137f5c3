using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.BodyEffects;

/// <summary>One after-image. It fades by itself, and leaves its trail's list when it goes.</summary>
public sealed class GhostItem(List<GhostItem> items, Material material, AfterImageSettings settings) : Component
{
    /// <summary>In game time.</summary>
    public double DeleteTime { get; private set; }

    protected override void OnCreate() => DeleteTime = Host.Clock.Time + settings.Duration;

    protected override void OnUpdate()
    {
        var remaining = (float)(DeleteTime - Host.Clock.Time);
        if (remaining <= 0)
        {
            Owner.Destroy();
        }
        else if (settings.ShadowMaterial.Colors.TryGetValue(settings.ColorTintName, out var color))
        {
            var fade = settings.ColorTintCurve.Evaluate(1 - remaining / settings.Duration);
            material.Set(settings.ColorTintName, color.WithAlpha(color.A * fade));
        }
    }

    protected override void OnDestroy() => items.Remove(this);
}
