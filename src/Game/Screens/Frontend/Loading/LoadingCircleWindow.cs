using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Screens.Frontend.Loading;

/// <summary>Spins and catches every touch while the client waits for the server.</summary>
public sealed class LoadingCircleWindow : AppWindow<LoadingCircleViewModel>
{
    protected override void Bind(LoadingCircleViewModel model)
    {
    }
}

/// <summary>What the room service closes the busy circle by.</summary>
public sealed class LoadingCircleViewModel(GameEntry gameEntry) : OptionBase(gameEntry);
