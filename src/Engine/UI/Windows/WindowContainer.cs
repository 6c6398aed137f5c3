namespace Hexbond.Engine.UI.Windows;

/// <summary>
/// A group of windows: a window that fills its parent, catches no pointer, and has a manager of its own.
/// </summary>
public class WindowContainer : Window, IWindowManager
{
    private IWindowManager _local = null!;

    public IWindow? Current => _local.Current;
    public int Count => _local.Count;

    bool IWindowManager.Activated
    {
        get => _local.Activated;
        set => _local.Activated = value;
    }

    /// <param name="windowManager">The manager that the group belongs to; the global one by default.</param>
    public static WindowContainer Create(EngineHost host, string name, IWindowManager? windowManager = null)
    {
        var root = host.Scenes.Create(name);
        root.Add<RectTransform>().Fill();
        root.Add<CanvasGroup>();
        var container = root.Add<WindowContainer>();
        container.WindowManager = windowManager ?? GlobalWindowManagerBase.Find(host);
        container.Create();
        container.Show(ignoreAnimation: true);
        return container;
    }

    public override Task Activate(bool ignoreAnimation)
    {
        if (!Visibility)
            throw NotVisible();
        if (Current is not IManageable top)
            return base.Activate(ignoreAnimation);
        Activated = true;
        return top.Activate(ignoreAnimation);
    }

    public override Task Passivate(bool ignoreAnimation)
    {
        if (!Visibility)
            throw NotVisible();
        return Current is IManageable top ? PassivateWith(top) : base.Passivate(ignoreAnimation);

        async Task PassivateWith(IManageable window)
        {
            try
            {
                await window.Passivate(ignoreAnimation);
            }
            finally
            {
                Activated = false;
            }
        }
    }

    public IEnumerator<IWindow> Visibles() => _local.Visibles();

    public IWindow Get(int index) => _local.Get(index);

    public void Add(IWindow window) => _local.Add(window);

    public bool Remove(IWindow window) => _local.Remove(window);

    public IWindow RemoveAt(int index) => _local.RemoveAt(index);

    public bool Contains(IWindow window) => _local.Contains(window);

    public int IndexOf(IWindow window) => _local.IndexOf(window);

    public List<IWindow> Find(bool visible) => _local.Find(visible);

    public T? Find<T>() where T : class, IWindow => _local.Find<T>();

    public T? Find<T>(string name) where T : class, IWindow => _local.Find<T>(name);

    public List<T> FindAll<T>() where T : class, IWindow => _local.FindAll<T>();

    public void Clear() => _local.Clear();

    public ITransition Show(IWindow window) => _local.Show(window);

    public ITransition Hide(IWindow window) => _local.Hide(window);

    public ITransition Dismiss(IWindow window) => _local.Dismiss(window);

    protected virtual IWindowManager CreateWindowManager() => Owner.Add<WindowManager>();

    protected override void OnCreate(IBundle? bundle)
    {
        WindowType = WindowType.FULL;
        _local = CreateWindowManager();
    }

    protected override void OnActivatedChanged() => _local.Activated = Activated;
}
