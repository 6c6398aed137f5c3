using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Gallery.Shell;
using Hexbond.Game.Dormant.Screens.Indicators;
using Hexbond.Game.Screens.Frontend.Title;

namespace Hexbond.Gallery.Windows;

/// <summary>
/// The busy indicators, each for two seconds, and what a development start opens instead of the splash.
/// </summary>
public sealed class IndicatorsPage : GalleryPage
{
    [Child]
    public Button ShowSpinner { get; set; } = null!;

    [Child]
    public Button ShowBlocking { get; set; } = null!;

    [Child]
    public Button ShowBlack { get; set; } = null!;

    [Child]
    public Button ShowModes { get; set; } = null!;

    protected override void OnCreate()
    {
        ShowSpinner.Clicked += () => GameEntry.Forget(Hold(Loading.Show(GameEntry)));
        ShowBlocking.Clicked += () => GameEntry.Forget(Hold(Loading.ShowDisableTouch(GameEntry)));
        ShowBlack.Clicked += () => GameEntry.Forget(Hold(BlackScreen.Show(GameEntry)));
        ShowModes.Clicked += () => GameEntry.Forget(ModeSelectionView.Open(GameEntry));
    }

    private async Task Hold<T>(Task<T> show) where T : Indicator
    {
        using var indicator = await show;
        await Host.Routines.Delay(2);
    }
}
