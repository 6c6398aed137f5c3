using System.Diagnostics;
using Hexbond.Engine.Assets;
using Hexbond.Engine.Audio;
using Hexbond.Engine.Binding;
using Hexbond.Engine.Dormant.Physics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Input;
using Hexbond.Engine.Logging;
using Hexbond.Engine.Platform;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Timing;
using Hexbond.Engine.Tweening;
using Hexbond.Engine.UI;

namespace Hexbond.Engine;

/// <summary>One running engine. Several can live in one process; nothing in the engine is static.</summary>
public sealed class EngineHost : IDisposable
{
    /// <summary>
    /// Seconds. After a hitch, such as a load, the game goes on where it stood: nobody wants to miss the beginning of
    /// what moves since then.
    /// </summary>
    private const double LongestFrame = 0.1;

    private readonly LogFile? _logFile;
    private bool _focused = true;
    private bool _quitRequested;
    private bool _disposed;

    public EngineHost(EngineOptions options)
    {
        Log.Written += options.LogSink;
        var profile = ProfileFolder.Open(options.ProfileFolder, Log);
        _logFile = profile is null ? null : LogFile.Open(Log, Path.Combine(profile, "Logs"));
        Device = new DeviceInfo(options.DeviceId, options.ProfileFolder, profile, Log);
        Preferences = new Preferences(profile, Log);
        MainThread = new MainThread(Log);
        Routines = new Routines(Clock, Log);
        Tweens = new Tweens(Clock, Log);
        Physics = new StagePhysics(Clock, Log);
        Assets = new AssetLibrary(options.ContentFolders, Log);
        Sounds = new SoundEvents(Log);
        Web = new WebClient(options.WebHandler, MainThread, Routines);
        Analytics = new Telemetry("Analytics", Log);
        CrashReports = new Telemetry("Crash reports", Log);
        Scenes = new SceneManager(this);
        UI = new UISystem(this);
    }

    /// <summary>Raised at the start of a frame, when this frame's input is known.</summary>
    public event Action? InputReady;

    /// <summary>Raised late in a frame, when everything has moved: time to lay out what will be drawn.</summary>
    public event Action? LayoutDue;

    public Log Log { get; } = new();
    public DeviceInfo Device { get; }
    public Preferences Preferences { get; }
    public FrameClock Clock { get; } = new();
    public MainThread MainThread { get; }
    public Routines Routines { get; }
    public Tweens Tweens { get; }
    public InputState Input { get; } = new();
    public AssetLibrary Assets { get; }
    public SoundEvents Sounds { get; }
    public WebClient Web { get; }
    public Telemetry Analytics { get; }
    public Telemetry CrashReports { get; }
    public ServiceContainer Services { get; } = new();
    public Messenger Messenger { get; } = new();
    public SceneManager Scenes { get; }
    public Stage Stage { get; } = new();
    public StagePhysics Physics { get; }
    public UISystem UI { get; }

    /// <summary>The window that shows the game. <see cref="Run"/> sets it, or whoever draws by hand.</summary>
    public IDisplay? Display { get; set; }

    /// <summary>Runs one whole frame that lasts the given time; drawing is up to the window.</summary>
    public void Step(double seconds) => MainThread.Run(() =>
    {
        Clock.Advance(seconds);
        Input.BeginFrame();
        Stage.DebugLines.Expire(Clock.UnscaledTime);
        Log.Guard(() => InputReady?.Invoke());
        MainThread.RunPosted();
        Physics.Update();
        Scenes.Update();
        Routines.Update();
        Tweens.Update();
        Scenes.LateUpdate();
        Log.Guard(() => LayoutDue?.Invoke());
        Routines.EndFrame();
    });

    /// <summary>Runs frame after frame until the window closes or somebody quits, and then ends the engine.</summary>
    public void Run(IDisplay display)
    {
        TaskScheduler.UnobservedTaskException += LogForgotten;
        Display = display;
        try
        {
            var last = Stopwatch.GetTimestamp();
            while (!_quitRequested && !display.CloseRequested)
            {
                var now = Stopwatch.GetTimestamp();
                display.ReadInput(Input);
                FollowFocus(display.Focused);
                Step(Math.Min(Stopwatch.GetElapsedTime(last, now).TotalSeconds, LongestFrame));
                display.Draw(this);
                last = now;
            }
        }
        catch (Exception exception)
        {
            Log.Failure(exception);
            throw;
        }
        finally
        {
            Dispose();
            Display = null;
            TaskScheduler.UnobservedTaskException -= LogForgotten;
        }
    }

    /// <summary>Ends <see cref="Run"/> after the current frame.</summary>
    public void Quit() => _quitRequested = true;

    /// <summary>Tells every component that the game quits, ends all scenes and saves the preferences.</summary>
    public void Dispose()
    {
        if (_disposed)
            return;
        _disposed = true;
        MainThread.Run(Scenes.Quit);
        Preferences.Save();
        Web.Dispose();
        UI.Dispose();
        MainThread.Dispose();
        _logFile?.Dispose();
    }

    private void FollowFocus(bool focused)
    {
        if (_focused == focused)
            return;
        _focused = focused;
        MainThread.Run(() => Scenes.Pause(!focused));
    }

    private void LogForgotten(object? sender, UnobservedTaskExceptionEventArgs e)
    {
        Log.Failure(e.Exception.GetBaseException());
        e.SetObserved();
    }
}
