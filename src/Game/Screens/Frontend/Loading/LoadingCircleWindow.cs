using Hexbond.Engine.Tweening;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Screens.Frontend.Loading;

/// <summary>Spins and catches every touch while the client waits for the server.</summary>
public sealed class LoadingCircleWindow : AppWindow<LoadingCircleViewModel>
{
    private const double FadeSeconds = 0.6;

    protected override void Bind(LoadingCircleViewModel model)
    {
    }

    // Most answers come at once, and it must not flash up for them. Unlike a window's fade, this holds no other back.
    protected override void OnShow()
    {
        Alpha = 0;
        Host.Tweens.Float(0, 1, FadeSeconds, alpha => Alpha = alpha).Ease(Ease.CubicIn).InRealTime().OwnedBy(Owner);
    }
}

/// <summary>What the room service closes the busy circle by.</summary>
public sealed class LoadingCircleViewModel(GameEntry gameEntry) : OptionBase(gameEntry);
