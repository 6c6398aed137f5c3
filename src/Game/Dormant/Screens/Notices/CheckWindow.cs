using CommunityToolkit.Mvvm.ComponentModel;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI.Controls;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Dormant.Screens.Notices;

/// <summary>A question, and what is done when the player confirms it.</summary>
public sealed partial class CheckWindowViewModel(GameEntry gameEntry) : OptionBase(gameEntry)
{
    private Action? _actionCache;

    [ObservableProperty]
    public partial string Content { get; set; } = "";

    public Action? OnConfirm { get; set; }

    /// <summary>Adds an action; disposing takes the last one back.</summary>
    public void RegAction(Action? action)
    {
        if (action is not null)
            OnConfirm += _actionCache = action;
    }

    public override void Dispose()
    {
        OnConfirm -= _actionCache;
        base.Dispose();
    }
}

/// <summary>Asks the player to confirm or cancel.</summary>
public sealed class CheckWindow : AppWindow<CheckWindowViewModel>
{
    [Child]
    public Text Content { get; set; } = null!;

    [Child]
    public Button BtnConfirm { get; set; } = null!;

    [Child]
    public Button BtnCancel { get; set; } = null!;

    protected override void Bind(CheckWindowViewModel model)
    {
        Bindings.Show(model, m => m.Content, text => Content.Content = text);
        BtnCancel.Clicked += () => Answer(null);
        BtnConfirm.Clicked += () => Answer(model.OnConfirm);
    }

    /// <summary>One answer only: the buttons are still there while the window fades.</summary>
    private void Answer(Action? action)
    {
        action?.Invoke();
        CanvasGroup?.Interactable = false;
        CloseWindow();
    }
}
