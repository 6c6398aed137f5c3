using System.Diagnostics;
using Hexbond.Engine.Assets;
using Hexbond.Engine.Binding;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Frames;
using Hexbond.Engine.Input;
using Hexbond.Engine.Logging;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Sound;
using Hexbond.Engine.Tweening;

namespace Hexbond.Engine;

/// <summary>One running engine. Several can live in one process; nothing in the engine is static.</summary>
public sealed class EngineHost : IDisposable
{
    private bool _quitRequested;
    private bool _disposed;

    public EngineHost(EngineOptions options)
    {
        Options = options;
        MainThread = new MainThread(Log);
        Routines = new Routines(Clock, Log);
        Tweens = new Tweens(Clock, Log);
        Assets = new AssetLibrary(options.ContentFolders, Log);
        Sounds = new SoundEvents(options.SoundDevice, Log);
        Scenes = new SceneManager(this);
    }

    /// <summary>Raised at the start of a frame, when this frame's input is known.</summary>
    public event Action? InputReady;

    /// <summary>Raised late in a frame, when everything has moved: time to lay out what will be drawn.</summary>
    public event Action? LayoutDue;

    public EngineOptions Options { get; }
    public Log Log { get; } = new();
    public FrameClock Clock { get; } = new();
    public MainThread MainThread { get; }
    public Routines Routines { get; }
    public Tweens Tweens { get; }
    public InputState Input { get; } = new();
    public AssetLibrary Assets { get; }
    public SoundEvents Sounds { get; }
    public ServiceContainer Services { get; } = new();
    public Messenger Messenger { get; } = new();
    public SceneManager Scenes { get; }
    public Stage Stage { get; } = new();

    /// <summary>Runs one whole frame that lasts the given time; drawing is up to the window.</summary>
    public void Step(double seconds) => MainThread.Run(() =>
    {
        Clock.Advance(seconds);
        Input.BeginFrame();
        Log.Guard(() => InputReady?.Invoke());
        MainThread.RunPosted();
        Scenes.Update();
        Routines.Update();
        Tweens.Update();
        Scenes.LateUpdate();
        Log.Guard(() => LayoutDue?.Invoke());
        Routines.EndFrame();
        Sounds.Update(Clock.UnscaledDeltaTime);
    });

    /// <summary>Runs frame after frame until the window closes or somebody quits.</summary>
    public void Run(IWindow window)
    {
        long last = Stopwatch.GetTimestamp();
        bool focused = true;
        while (!_quitRequested && !window.CloseRequested)
        {
            long now = Stopwatch.GetTimestamp();
            window.ReadInput(Input);
            if (window.Focused != focused)
            {
                focused = window.Focused;
                Scenes.Pause(!focused);
            }
            Step(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            window.Draw(this);
            last = now;
        }
        Dispose();
    }

    /// <summary>Ends <see cref="Run"/> after the current frame.</summary>
    public void Quit() => _quitRequested = true;

    public void Dispose()
    {
        if (_disposed)
            return;
        _disposed = true;
        Scenes.Quit();
    }
}
