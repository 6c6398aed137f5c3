using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Screens.Notices;

/// <summary>What a background is closed through.</summary>
public sealed class BackgroundViewModel(GameEntry gameEntry) : OptionBase(gameEntry);

/// <summary>A background for other windows, which stays until its view model is closed.</summary>
public sealed class BackgroundWindow : AppWindow<BackgroundViewModel>
{
    protected override void Bind(BackgroundViewModel model) { }
}
