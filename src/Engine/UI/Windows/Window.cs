using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.UI.Windows;

/// <summary>
/// A window lives one life: created once with its opening data, shown, activated while it is on top, hidden, and
/// dismissed, which destroys its object. It takes none of these steps by itself; its manager queues them.
/// </summary>
public abstract partial class Window : WindowView, IManageable
{
    private IWindowManager? _windowManager;
    private ITransition? _dismissTransition;

    public event EventHandler? VisibilityChanged;
    public event EventHandler? ActivatedChanged;
    public event EventHandler? OnDismissed;
    public event EventHandler<WindowStateEventArgs>? StateChanged;

    public WindowType WindowType { get; set; }
    public int WindowPriority { get; set => field = Math.Clamp(value, 0, 10); }
    public bool NeedBlurBg { get; set; }
    public CameraTypeEnum CameraType { get; set; }
    public Bitmap? Blurbg { get; private set; }
    public bool Created { get; private set; }
    public bool Dismissed { get; private set; }

    /// <summary>The global manager, unless the window was given another.</summary>
    [NotAuthored]
    public IWindowManager WindowManager
    {
        get => _windowManager ??= GlobalWindowManagerBase.Find(Host);
        set => _windowManager = value;
    }

    public bool Activated
    {
        get;
        protected set
        {
            if (field == value)
                return;
            field = value;
            OnActivatedChanged();
            Raise(ActivatedChanged);
        }
    }

    public WindowState State
    {
        get;
        private set
        {
            if (field == value)
                return;
            field = value;
            foreach (var subscriber in Delegate.EnumerateInvocationList(StateChanged))
                Host.Log.Warn(() => subscriber(this, new WindowStateEventArgs(value)));
        }
    }

    private bool IsLeaving => Dismissed || _dismissTransition is not null;

    public void Create(IBundle? bundle = null)
    {
        if (IsLeaving)
            throw new ObjectDisposedException(Owner.Name);
        if (Created)
            return;
        State = WindowState.CREATE_BEGIN;
        Visibility = false;
        OnCreate(bundle);
        WindowManager.Add(this);
        Created = true;
        State = WindowState.CREATE_END;
    }

    public ITransition Show(bool ignoreAnimation = false)
    {
        if (IsLeaving)
            throw new InvalidOperationException("The window has been destroyed");
        if (Visibility)
            throw new InvalidOperationException("The window is already visible.");
        return WindowManager.Show(this).DisableAnimation(ignoreAnimation);
    }

    public ITransition Hide(bool ignoreAnimation = false)
    {
        if (!Created)
            throw new InvalidOperationException("The window has not been created.");
        if (Dismissed)
            throw new InvalidOperationException("The window has been destroyed.");
        if (!Visibility)
            throw NotVisible();
        return WindowManager.Hide(this).DisableAnimation(ignoreAnimation);
    }

    public ITransition Dismiss(bool ignoreAnimation = false)
    {
        if (_dismissTransition is not null)
            return _dismissTransition;
        if (Dismissed)
            throw new InvalidOperationException($"The window[{Owner.Name}] has been destroyed.");
        return _dismissTransition = WindowManager.Dismiss(this).DisableAnimation(ignoreAnimation);
    }

    /// <summary>Handles a view model's request to close its window.</summary>
    public virtual void CloseWindow() => Dismiss();

    /// <summary>The window owns the capture from now on, and releases the one it had.</summary>
    public void SetBlurBg(Bitmap? capture)
    {
        if (Blurbg != capture)
            Blurbg?.Dispose();
        Blurbg = capture;
    }

    /// <summary>Once, with the opening data, while the window is still hidden.</summary>
    protected abstract void OnCreate(IBundle? bundle);

    protected virtual void OnActivatedChanged() { }

    protected virtual void OnShow() { }

    protected virtual void OnAfterShow() { }

    protected virtual void OnHide() { }

    protected virtual void OnAfterHide() { }

    protected virtual void OnDismiss() { }

    protected override void OnEnable()
    {
        base.OnEnable();
        Raise(VisibilityChanged);
    }

    protected override void OnDisable()
    {
        Raise(VisibilityChanged);
        base.OnDisable();
    }

    protected override void OnDestroy()
    {
        if (!IsLeaving && _windowManager is not null)
            Dismiss(ignoreAnimation: true);

        // At once, or it would still count when others are put in order before its dismissal.
        _windowManager?.Remove(this);
        AbandonAnimations();
        SetBlurBg(null);
        base.OnDestroy();
    }

    private protected static InvalidOperationException NotVisible() => new("The window is not visible.");

    private void Raise(EventHandler? subscribers)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(subscribers))
            Host.Log.Warn(() => subscriber(this, EventArgs.Empty));
    }
}
