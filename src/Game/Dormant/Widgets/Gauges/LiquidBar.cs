using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Timing;

namespace Hexbond.Game.Dormant.Widgets.Gauges;

/// <summary>
/// Drives the material of the <see cref="LiquidImage"/> on its object: the liquid flows to its target, and a full bar
/// can flash and dissolve.
/// </summary>
public sealed class LiquidBar : Component
{
    private const float FullAmount = 0.99f;
    private const string DissolveTransition = "_DissolveTransition";
    private const string DissolveAmount = "_DissolveAmount";

    private Routine? _transition;

    /// <summary>Without one, the bar drives its image's.</summary>
    public Material? Material { get; set; }

    /// <summary>True: the image gets a new material, filled from the settings here.</summary>
    public bool InstanciatedMaterial { get; set; }

    /// <summary>True: the bar dissolves and empties whenever it gets full.</summary>
    public bool AutomaticTransitionEffect { get; set; }

    public float TargetFillAmount { get; set; }

    public float CurrentFillAmount { get; set; }

    /// <summary>The fraction of the way to the target that it would go in a second at its present speed.</summary>
    public float Smoothness { get; set; } = 5;

    public Color BarColor { get; set; } = Color.White;

    public Color BackgroundColor { get; set; } = Color.Clear;

    /// <summary>Scales the pixel size, and so how finely the liquid is drawn.</summary>
    public float Resolution { get; set; } = 1;

    /// <summary>True: a round flask instead of a bar.</summary>
    public bool Spherize { get; set; }

    /// <summary>The direction in which it fills.</summary>
    public LiquidRotation Rotation { get; set; }

    public float InsideNoiseScale { get; set; } = 25;

    public float InsideNoiseIntensity { get; set; } = 0.25f;

    public float InsideNoiseColorVariation { get; set; } = 50;

    public float BorderNoiseScale { get; set; } = 3;

    public float BorderDistortionAmount { get; set; } = 0.1f;

    /// <summary>How brightly the surface shines while the liquid moves.</summary>
    public float BorderLightReactivity { get; set; } = 10;

    public bool OnTransition => _transition is { IsRunning: true };

    private LiquidImage Mask => Owner.Get<LiquidImage>()!;

    private Material Driven => Material ??= InstanciatedMaterial ? Mask.Material = CreateMaterial() : Mask.Material;

    public void StartTransition()
    {
        _transition?.Cancel();
        _transition = Host.Routines.Start(Transition(), Owner);
    }

    protected override void OnUpdate()
    {
        if (AutomaticTransitionEffect && CurrentFillAmount >= FullAmount && !OnTransition)
            StartTransition();
        Driven.Set("_MovingAmount", Math.Abs(CurrentFillAmount - TargetFillAmount) * BorderLightReactivity);
        if (!OnTransition)
        {
            var fraction = Math.Min(1, Host.Clock.DeltaTime * Smoothness);
            CurrentFillAmount = float.Lerp(CurrentFillAmount, TargetFillAmount, fraction);
        }

        Driven.Set("_Amount", CurrentFillAmount);
    }

    /// <summary>The material may be shared, and outlive the bar.</summary>
    protected override void OnDestroy() => ResetDissolve();

    private Material CreateMaterial()
    {
        var size = Mask is { PreserveAspect: true, Sprite: { } sprite } ? sprite.Size : Mask.Rect.Size;
        var pixelSize = size * Resolution;
        var material = LiquidImage.CreateMaterial();
        material.Set("_Rotation", Rotation switch
        {
            LiquidRotation.Left => 180,
            LiquidRotation.Up => 90,
            LiquidRotation.Down => 270,
            _ => 0,
        });
        material.Set("_PixelSize", pixelSize.AsVector4());
        material.Set("_Ratio", (Spherize ? Vector2.One : Vector2.Normalize(pixelSize)).AsVector4());
        material.Set("_Spherize", Spherize ? 1 : 0);
        material.Set("_Color", BarColor);
        material.Set("_BackgroundColor", BackgroundColor);
        material.Set("_BorderNoiseScale", BorderNoiseScale);
        material.Set("_BorderDistortionAmount", BorderDistortionAmount);
        material.Set("_InsideNoiseScale", InsideNoiseScale);
        material.Set("_InsideNoiseIntensity", InsideNoiseIntensity);
        material.Set("_InsideNoiseRoundFactor", InsideNoiseColorVariation);
        return material;
    }

    private IEnumerable<Wait> Transition()
    {
        CurrentFillAmount = 1;
        ResetDissolve();
        foreach (var wait in Raise(DissolveTransition))
            yield return wait;
        CurrentFillAmount = TargetFillAmount = 0;
        foreach (var wait in Raise(DissolveAmount))
            yield return wait;
        ResetDissolve();
    }

    private IEnumerable<Wait> Raise(string name)
    {
        for (var value = 0f; value < 1;)
        {
            value = Math.Min(1, value + Host.Clock.DeltaTime);
            Driven.Set(name, value);
            yield return Wait.Frame;
        }
    }

    private void ResetDissolve()
    {
        Material?.Set(DissolveTransition, 0);
        Material?.Set(DissolveAmount, 0);
    }
}

public enum LiquidRotation
{
    Right = 0,
    Left = 1,
    Up = 2,
    Down = 3,
}
