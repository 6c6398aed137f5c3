using CommunityToolkit.Mvvm.ComponentModel;
using Hexbond.Engine.Templates;
using Hexbond.Engine.Timing;
using Hexbond.Engine.UI.Controls;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Screens.Notices;

/// <summary>One line for the player.</summary>
public sealed partial class TipWindowViewModel(GameEntry gameEntry) : OptionBase(gameEntry)
{
    [ObservableProperty]
    public partial string Tip { get; set; } = "";

    /// <summary>Milliseconds; with 0 the tip stays.</summary>
    public int AutoHideTime { get; init; }
}

/// <summary>Shows a tip. When its time is over the window is hidden, not dismissed.</summary>
public sealed class TipWindow : AppWindow<TipWindowViewModel>
{
    [Child]
    public Text TextTip { get; set; } = null!;

    protected override void Bind(TipWindowViewModel model)
    {
        Bindings.Show(model, m => m.Tip, tip => TextTip.Content = tip);
        if (model.AutoHideTime > 0)
            Host.Routines.Start(HideAfter(model.AutoHideTime), Owner);
    }

    private IEnumerable<Wait> HideAfter(int milliseconds)
    {
        yield return Wait.RealSeconds(milliseconds / 1000.0);
        // Its show, or its dismissal, may still be waiting in the queue.
        yield return Wait.Until(() => Host.UI.Transitions.IsIdle);
        if (Visibility)
            Hide();
    }
}
