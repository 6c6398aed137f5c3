namespace Hexbond.Engine.UI.Windows;

/// <summary>Passivates and hides a window, and dismisses it if that was asked for.</summary>
internal sealed class HideTransition(WindowManager manager, IManageable window, bool dismiss)
    : Transition(manager, window)
{
    public bool Dismisses => dismiss;

    protected override async Task DoTransition()
    {
        if (Manager.Current == Window && Window.Activated)
            await Finish(Window.Passivate(AnimationDisabled));
        if (Window.Visibility)
            await Finish(Window.DoHide(AnimationDisabled));
        if (dismiss)
            Window.DoDismiss();
    }
}
