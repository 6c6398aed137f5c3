namespace Hexbond.Engine.UI.Windows;

/// <summary>Deals with the window that is about to be covered, shows the new one and activates it.</summary>
internal sealed class ShowTransition(WindowManager manager, IManageable window) : Transition(manager, window)
{
    private bool _isDropped;

    /// <summary>A show that was held back may have lost its window meanwhile.</summary>
    public bool IsPointless => _isDropped || Window.Dismissed || Window is IView { Owner: null };

    /// <summary>False while a window is on top that the new one must not cover.</summary>
    public bool MayRun => IsPointless || Manager.Current?.WindowType switch
    {
        WindowType.DIALOG or WindowType.PROGRESS => false,
        WindowType.QUEUED_POPUP => IsModal,
        _ => true,
    };

    private bool IsModal => Window.WindowType is WindowType.DIALOG or WindowType.PROGRESS;

    /// <summary>Its window is to be dismissed. What holds it back may go first; it must not flash up then.</summary>
    public void DropIfHeld() => _isDropped |= !MayRun;

    protected override async Task DoTransition()
    {
        if (IsPointless)
            return;
        Layer = IsModal ? 0 : Math.Clamp(Layer, 0, Manager.VisibleCount);
        if (Manager.GetVisibleWindow(Layer) is IManageable previous && previous != Window)
            await Cover(previous);
        if (!Window.Visibility)
            await Finish(Window.DoShow(AnimationDisabled));
        if (Manager.Activated && Manager.Current == Window)
            await Finish(Window.Activate(AnimationDisabled));
    }

    private static ActionType DefaultOverlay(IWindow previous, IWindow current) =>
        previous.WindowType == WindowType.POPUP ? ActionType.Dismiss : ActionType.None;

    private async Task Cover(IManageable previous)
    {
        if (previous.Activated)
            await Finish(previous.Passivate(AnimationDisabled));
        var action = (OverlayPolicy ?? DefaultOverlay)(previous, Window);
        if (action != ActionType.None)
            Manager.Host.MainThread.Forget(Leave());

        // The covered window leaves while the new one comes.
        async Task Leave()
        {
            await Finish(previous.DoHide(AnimationDisabled));
            if (action == ActionType.Dismiss)
                previous.DoDismiss();
        }
    }
}
