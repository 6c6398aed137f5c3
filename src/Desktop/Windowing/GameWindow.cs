using System.Numerics;
using Hexbond.Desktop.Graphics;
using Hexbond.Desktop.Rendering;
using Hexbond.Engine;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Input;
using Raylib_cs;

namespace Hexbond.Desktop.Windowing;

/// <summary>The native window: tells the engine what the player does, and draws what the engine shows.</summary>
public sealed class GameWindow : IDisplay, IDisposable
{
    private const float OutlineWidth = 1.5f;
    private readonly WindowInput _input = new();
    private readonly TextureCache _textures = new();
    private readonly RenderTextureCache _renderTextures = new();
    private readonly ShaderLibrary _shaders;
    private readonly SpriteRenderer _sprites;
    private readonly StageRenderer _stage;
    private int _frameRate;

    /// <summary>Opens the window. A machine that can't show it gets one clear message, and the program ends.</summary>
    public GameWindow(EngineHost host, WindowOptions options)
    {
        NativeLog.Listen();
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow);
        Raylib.InitWindow(options.Width, options.Height, options.Title);
        NativeLog.IsOpen = true;
        Raylib.SetExitKey(KeyboardKey.Null);
        FitMonitor(options);
        _shaders = new ShaderLibrary(host.Assets);
        _sprites = new SpriteRenderer(_shaders, _textures, _renderTextures.TextureOf);
        _stage = new StageRenderer(_shaders, _textures, _sprites);
        Measure(host);
    }

    public bool CloseRequested => Raylib.WindowShouldClose();

    public bool Focused => Raylib.IsWindowFocused();

    public void ReadInput(InputState input) => _input.Read(input);

    public void Draw(EngineHost host)
    {
        if (_frameRate != host.Clock.TargetFrameRate)
            Raylib.SetTargetFPS(_frameRate = host.Clock.TargetFrameRate);
        Raylib.BeginDrawing();
        DrawAll(host);
        _input.CountPresses();
        Raylib.EndDrawing();
        Measure(host);
    }

    public Bitmap Screenshot(EngineHost host)
    {
        DrawAll(host);
        return PixelReader.ReadWindow(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    public void Dispose()
    {
        _input.Dispose();
        _stage.Dispose();
        _sprites.Dispose();
        _renderTextures.Dispose();
        _textures.Dispose();
        _shaders.Dispose();
        Raylib.CloseWindow();
        NativeLog.IsOpen = false;
    }

    /// <summary>A window that is higher than the monitor would hide its own controls.</summary>
    private static void FitMonitor(WindowOptions options)
    {
        var monitor = Raylib.GetCurrentMonitor();
        int monitorHeight = Raylib.GetMonitorHeight(monitor), height = monitorHeight * 9 / 10;
        if (height <= 0 || height >= options.Height)
            return;
        var width = options.Width * height / options.Height;
        Raylib.SetWindowSize(width, height);
        var corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowPosition(
            (int)corner.X + (Raylib.GetMonitorWidth(monitor) - width) / 2, (int)corner.Y + (monitorHeight - height) / 2);
    }

    private void DrawAll(EngineHost host)
    {
        var (width, height) = ((int)host.UI.WindowSize.X, (int)host.UI.WindowSize.Y);
        _renderTextures.Draw(host.Stage, _stage, _sprites);
        if (host.Stage.MainCamera is { } camera)
        {
            _stage.DrawWindow(host.Stage, camera, OutlineWidth);
        }
        else
        {
            RenderTarget.BeginWindow(width, height);
            ColorBuffer.Clear(Color.Black);
        }

        _stage.EndFrame();
        _sprites.Draw(host.UI.DrawList, width, height);
    }

    private static void Measure(EngineHost host) =>
        host.UI.WindowSize = new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
}

/// <summary>How the window opens.</summary>
public sealed record WindowOptions
{
    public string Title { get; init; } = "Hexbond";
    public int Width { get; init; } = 562;
    public int Height { get; init; } = 1218;
}
