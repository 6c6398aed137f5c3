using CommunityToolkit.Mvvm.ComponentModel;

namespace Hexbond.Game.App.Windows;

/// <summary>What a dialog says, and how it was answered. A text that is empty hides its line or button.</summary>
public sealed partial class AlertDialogViewModel(GameEntry gameEntry) : ViewOptionBase(gameEntry)
{
    [ObservableProperty]
    public partial string? Title { get; set; }

    [ObservableProperty]
    public partial string? Message { get; set; }

    [ObservableProperty]
    public partial string? ConfirmButtonText { get; set; }

    [ObservableProperty]
    public partial string? NeutralButtonText { get; set; }

    [ObservableProperty]
    public partial string? CancelButtonText { get; set; }

    [ObservableProperty]
    public partial bool CanceledOnTouchOutside { get; set; }

    [ObservableProperty]
    public partial bool Closed { get; private set; }

    public Action<int>? Click { get; set; }
    public int Result { get; private set; }

    /// <summary>Only the first answer counts: the dialog can still be clicked while it fades.</summary>
    public void OnClick(int which)
    {
        if (Closed)
            return;
        Result = which;
        GameEntry.Host.Log.Warn(() => Click?.Invoke(which));
        Closed = true;
    }
}
