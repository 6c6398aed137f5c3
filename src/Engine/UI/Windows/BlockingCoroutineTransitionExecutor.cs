namespace Hexbond.Engine.UI.Windows;

/// <summary>
/// Runs the transitions of all managers one after another, beginning a frame after the first was queued. A show that
/// must wait for a dialog lets those behind it pass.
/// </summary>
public sealed class BlockingCoroutineTransitionExecutor
{
    private readonly EngineHost _host;
    private readonly List<Transition> _transitions = [];
    private object? _run;
    private bool _isBusy;

    internal BlockingCoroutineTransitionExecutor(EngineHost host) => _host = host;

    public bool IsRunning => _run is not null;

    /// <summary>True when no transition is under way, and those that wait are held back.</summary>
    public bool IsIdle => !_isBusy && !_transitions.Exists(Check);

    /// <summary>How many transitions wait.</summary>
    public int Count => _transitions.Count;

    public void Execute(Transition transition)
    {
        if (transition is HideTransition { Dismisses: true })
        {
            foreach (var show in _transitions.OfType<ShowTransition>().Where(one => one.Window == transition.Window))
                show.DropIfHeld();
        }

        _transitions.Insert(IndexFor(transition), transition);
        if (_run is null)
            _host.MainThread.Run(() => _host.MainThread.Forget(DoTask(_run = new object())));
    }

    /// <summary>Lets the windows that wait to leave go without their animations.</summary>
    public void SkipExitAnimations()
    {
        foreach (var hide in _transitions.OfType<HideTransition>())
            hide.DisableAnimation(true);
    }

    /// <summary>Drops all transitions that wait.</summary>
    public void Shutdown()
    {
        _run = null;
        _transitions.Clear();
    }

    private static bool Check(Transition transition) => transition is not ShowTransition { MayRun: false };

    private static bool IsQueuedPopup(Transition transition) =>
        transition is ShowTransition { Window.WindowType: WindowType.QUEUED_POPUP };

    /// <summary>Queued popups of one manager stand by priority; everything else goes to the end.</summary>
    private int IndexFor(Transition added)
    {
        if (!IsQueuedPopup(added))
            return Count;
        var before = _transitions.FindLastIndex(
            queued => Competes(queued) && queued.Window.WindowPriority >= added.Window.WindowPriority);
        if (before >= 0)
            return before + 1;
        return _transitions.FindIndex(Competes) is >= 0 and var lower ? lower : Count;

        bool Competes(Transition queued) => IsQueuedPopup(queued) && queued.Manager == added.Manager;
    }

    /// <param name="run">Stands for this run, which a shutdown ends.</param>
    private async Task DoTask(object run)
    {
        await _host.Routines.NextFrame();
        while (_run == run && Count > 0)
        {
            if (_transitions.Find(Check) is not { } next)
            {
                await _host.Routines.NextFrame();
                continue;
            }

            _transitions.Remove(next);
            _isBusy = true;
            await next.TransitionTask();
            await ActivateTop(next.Manager, next.AnimationDisabled);
            _isBusy = false;
        }

        if (_run == run)
            _run = null;
    }

    /// <summary>Only after a manager's last transition, so that no window is activated just to be covered.</summary>
    private async Task ActivateTop(WindowManager manager, bool ignoreAnimation)
    {
        if (manager is not { Activated: true, Current: IManageable { Activated: false } top }
            || _transitions.Exists(queued => queued.Manager == manager))
            return;
        var activation = Task.CompletedTask;
        _host.Log.Guard(() => activation = top.Activate(ignoreAnimation));
        await Transition.Finish(activation);
    }
}
