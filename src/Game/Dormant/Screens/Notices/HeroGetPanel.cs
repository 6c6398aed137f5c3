using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Engine.UI.Windows;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Screens.Notices;

/// <summary>A panel that its one button closes.</summary>
public sealed class HeroGetPanel : AppWindow
{
    [Child]
    public Button ComfireButton { get; set; } = null!;

    protected override void OnCreate(IBundle? bundle) => ComfireButton.Clicked += CloseWindow;
}
