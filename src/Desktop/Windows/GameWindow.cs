using System.Numerics;
using Hexbond.Desktop.Graphics;
using Hexbond.Desktop.Painting;
using Hexbond.Engine;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Flat;
using Hexbond.Engine.Input;
using Raylib_cs;

namespace Hexbond.Desktop.Windows;

/// <summary>The native window: tells the engine what the player does, and draws what the engine shows.</summary>
public sealed class GameWindow : IWindow, IDisposable
{
    private const float InkPixels = 1.5f;
    private readonly WindowInput _input = new();
    private readonly TextureCache _textures = new();
    private readonly CameraPictures _pictures = new();
    private readonly ShaderLibrary _shaders;
    private readonly SpritePainter _sprites;
    private readonly StagePainter _stage;
    private int _frameRate;

    /// <summary>Opens the window. A machine that can't show it gets one clear message, and the program ends.</summary>
    public GameWindow(EngineHost host, WindowOptions options)
    {
        WindowMessages.Listen();
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow);
        Raylib.InitWindow(options.Width, options.Height, options.Title);
        WindowMessages.IsOpen = true;
        Raylib.SetExitKey(KeyboardKey.Null);
        FitMonitor(options);
        _shaders = new ShaderLibrary(host.Assets);
        _sprites = new SpritePainter(_shaders, _textures, _pictures.TextureOf);
        _stage = new StagePainter(_shaders, _textures, _sprites);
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

    public Bitmap TakePicture(EngineHost host)
    {
        DrawAll(host);
        return PixelReader.ReadWindow(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    public void Dispose()
    {
        _input.Dispose();
        _stage.Dispose();
        _sprites.Dispose();
        _pictures.Dispose();
        _textures.Dispose();
        _shaders.Dispose();
        Raylib.CloseWindow();
        WindowMessages.IsOpen = false;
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
        var (width, height) = ((int)host.Interface.WindowSize.X, (int)host.Interface.WindowSize.Y);
        _pictures.Draw(host.Stage, _stage, _sprites);
        if (host.Stage.MainCamera is { } camera)
        {
            _stage.DrawWindow(host.Stage, camera, InkPixels);
        }
        else
        {
            RenderTarget.BeginWindow(width, height);
            Paint.Clear(Colour.Black);
        }

        _stage.EndFrame();
        _sprites.Draw(host.Interface.Drawing, width, height);
    }

    private static void Measure(EngineHost host) =>
        host.Interface.WindowSize = new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
}
