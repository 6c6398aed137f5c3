using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Windows;

namespace Hexbond.Engine.Tests.UI.Windows;

/// <summary>A UI root on which fading windows are made, each of which listens to a message while it lives.</summary>
internal sealed class WindowBench : IDisposable
{
    private readonly TestHost _host = new();

    public WindowBench()
    {
        var root = Engine.Scenes.Create("Root");
        root.Add<Canvas>();
        Manager = root.Add<GlobalWindowManager>();
    }

    public EngineHost Engine => _host.Engine;
    public WindowManager Manager { get; }
    public IEnumerable<string> Log => _host.Entries.Select(entry => entry.Text);

    /// <summary>The names of the visible windows, from back to front as they are drawn.</summary>
    public string Drawn =>
        string.Join(' ', Manager.Owner.Children.Where(child => child.Active).Select(child => child.Name));

    public ProbeWindow Create(string name, WindowType type = WindowType.FULL, int priority = 0)
    {
        var root = Engine.Scenes.Create(name);
        var window = root.Add<ProbeWindow>();
        root.Add<WindowFade>();
        (window.WindowType, window.WindowPriority) = (type, priority);
        window.Create();
        return window;
    }

    public ProbeWindow Show(string name, WindowType type = WindowType.FULL, int priority = 0)
    {
        var window = Create(name, type, priority);
        window.Show();
        return window;
    }

    public ProbeWindow Shown(string name, WindowType type = WindowType.FULL)
    {
        var window = Show(name, type);
        Settle();
        return window;
    }

    /// <summary>Two frames: a transition has begun, and its fade is under way.</summary>
    public void Begin() => _host.Step(2, 0.02);

    public void Settle() => _host.Step(100, 0.02);

    public void Dispose() => _host.Dispose();
}

internal sealed class ProbeWindow : Window
{
    public bool FailsToShow { get; set; }
    public bool FailsToDismiss { get; set; }

    protected override void OnCreate(IBundle? bundle) => Bindings.Add(Host.Messenger.Subscribe<string>(_ => { }));

    protected override void OnShow() => Assert.False(FailsToShow);

    protected override void OnDismiss() => Assert.False(FailsToDismiss);
}
