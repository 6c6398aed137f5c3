using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Input;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using Hexbond.Gallery.Shell;
using SkiaSharp;

namespace Hexbond.Gallery.Driving;

/// <summary>
/// Plays without a window: presses, drags and types like a person, frame by frame, and reads what a person would.
/// </summary>
public sealed class UIDriver : IDisposable
{
    private const double Frame = 1 / 60.0;

    public UIDriver() => Host = new EngineHost(new EngineOptions { LogSink = entry => Log.Add(entry.ToString()) });

    public EngineHost Host { get; }
    public List<string> Log { get; } = [];

    /// <summary>Opens a page of the gallery as the list does, and waits until it stands.</summary>
    public T Open<T>() where T : GalleryPage => (T)Open(typeof(T));

    public GalleryPage Open(Type type)
    {
        var page = GalleryPage.OpenFrame(Host).Open(type);
        Wait(0.1);
        return page;
    }

    public void Wait(double seconds)
    {
        for (var left = seconds; left > Frame / 2; left -= Frame)
            Host.Step(Frame);
    }

    /// <summary>The object of this name that can be seen.</summary>
    public SceneObject Find(string name) =>
        Host.Scenes.Loaded.SelectMany(scene => scene.Roots).SelectMany(root => root.SelfAndDescendants())
            .FirstOrDefault(found => found.Name == name && found.ActiveInHierarchy)
            ?? throw new InvalidOperationException($"There is no '{name}' to be seen.");

    public string Read(string name) => Find(name).GetInChildren<Text>()!.PlainContent;

    public Vector2 PositionOf(string name)
    {
        var rect = Find(name).Get<RectTransform>()!;
        return rect.ToWindowPoint(rect.Rect.Center);
    }

    public void Press(string name) => Press(PositionOf(name));

    public void Press(Vector2 at)
    {
        Host.Input.PointerMove(at);
        Host.Input.PointerDown();
        Wait(0.1);
        Host.Input.PointerUp();
        Wait(0.1);
    }

    public void Drag(Vector2 from, Vector2 to, double seconds = 0.3)
    {
        Host.Input.PointerMove(from);
        Host.Input.PointerDown();
        var steps = (int)(seconds / Frame);
        for (var i = 1; i <= steps; i++)
        {
            Host.Input.PointerMove(Vector2.Lerp(from, to, (float)i / steps));
            Host.Step(Frame);
        }

        Host.Input.PointerUp();
        Host.Step(Frame);
    }

    public void Type(string text)
    {
        Host.Input.Type(text);
        Host.Step(Frame);
    }

    public void Press(Key key)
    {
        Host.Input.KeyDown(key);
        Host.Input.KeyUp(key);
        Host.Step(Frame);
    }

    /// <summary>Paints what the window would show, for people to look at: artifacts/gallery/NAME.png.</summary>
    public SKBitmap Screenshot(string name)
    {
        var size = Host.UI.WindowSize;
        var screenshot = SkiaRenderer.Render(Host.UI.DrawList, (int)size.X, (int)size.Y, Color.Parse("#5F9C55"));
        var folder = Path.Combine(AppContext.BaseDirectory, "../../../../../artifacts/gallery");
        Directory.CreateDirectory(folder);
        using var file = File.Create(Path.Combine(folder, name + ".png"));
        screenshot.Encode(file, SKEncodedImageFormat.Png, 100);
        return screenshot;
    }

    public void Dispose() => Host.Dispose();
}
