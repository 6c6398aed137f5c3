using Hexbond.Engine.Timing;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Screens.Notices;

/// <summary>What a casting window is opened with.</summary>
public sealed class CastingWindowViewModel(GameEntry gameEntry) : OptionBase(gameEntry);

/// <summary>A window that is seen for a moment, and closes itself.</summary>
public sealed class CastingWindow : AppWindow<CastingWindowViewModel>
{
    private const double Seconds = 1.2;

    protected override void Bind(CastingWindowViewModel model) { }

    protected override void OnShow() => Host.Routines.Start(CloseSoon(), Owner);

    private IEnumerable<Wait> CloseSoon()
    {
        yield return Wait.RealSeconds(Seconds);
        CloseWindow();
    }
}
