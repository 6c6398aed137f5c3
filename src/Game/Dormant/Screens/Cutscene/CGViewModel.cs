using CommunityToolkit.Mvvm.ComponentModel;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Screens.Cutscene;

/// <summary>Counts how long the player has held to skip a cutscene, and tells its parent when that is over.</summary>
public sealed partial class CGViewModel(GameEntry gameEntry) : OptionBase(gameEntry)
{
    private bool _isEnd;

    public CGViewModel(OptionBase parent) : this(parent.GameEntry) => SetParent(parent);

    /// <summary>The seconds held so far.</summary>
    [ObservableProperty]
    public partial float SkipProgress { get; private set; }

    /// <summary>The seconds that it takes.</summary>
    [ObservableProperty]
    public partial float SkipTime { get; private set; }

    public void UpdateSkipTime(float totalTime) => (SkipTime, SkipProgress) = (totalTime, 0);

    /// <param name="progress">Seconds to add, or to take away.</param>
    public void UpdateSkipProgress(float progress)
    {
        SkipProgress += progress;
        if (SkipProgress >= SkipTime && !_isEnd)
            Exit();
    }

    public void Exit()
    {
        _isEnd = true;
        Close();
        Parent?.ItemOnClick(this);
    }
}
