using System.Numerics;
using Hexbond.Desktop.Windowing;
using Hexbond.Engine;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics.Meshes;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using SkiaSharp;

namespace Hexbond.Desktop.Tests;

public class GameWindowTests
{
    private static readonly WindowOptions Small = new() { Width = 300, Height = 400 };

    /// <summary>One window for everything: a process can open only one at a time.</summary>
    [Fact]
    public void DrawsSceneInterfaceAndCameraPicturesAndCloses()
    {
        Assert.SkipUnless(HasDisplay, "This needs a display: run it with ./test, which brings a virtual one.");
        using var host = new EngineHost(new EngineOptions());
        using (var window = new GameWindow(host, Small))
        {
            Assert.Equal(new Vector2(300, 400), host.UI.WindowSize);
            Bitmap copy = new(40, 40);
            BuildScene(host, new RenderTexture(40, 40) { Pixels = copy });
            host.Step(0.1);
            using var picture = window.Screenshot(host);

            AssertColor(new SKColor(0, 0, 255), picture, 150, 10);   // the camera's background
            AssertColor(new SKColor(255, 0, 0), picture, 150, 200);  // a glowing ball, in both views
            AssertColor(new SKColor(255, 0, 0), copy, 20, 20);
            AssertColor(new SKColor(0, 255, 0), picture, 150, 390);  // an image at the lower edge
        }

        // What was drawn is gone with the window; a new one starts afresh.
        using var second = new GameWindow(host, Small);
        second.Draw(host);
        Assert.False(second.CloseRequested);
    }

    private static bool HasDisplay => !OperatingSystem.IsLinux()
        || Environment.GetEnvironmentVariable("DISPLAY") is not null || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is not null;

    private static void BuildScene(EngineHost host, RenderTexture picture)
    {
        host.Scenes.Create("Sun").Add<Sun>();
        var ball = host.Scenes.Create("Ball");
        ball.Add<MeshView>().Mesh = new MeshBuilder().Paint(0xff0000, glow: 1).Sphere(1).Build();
        for (var i = 0; i < 2; i++)
        {
            var eye = host.Scenes.Create("Camera");
            eye.Transform.LocalPosition = new Vector3(0, 0, -8);
            var camera = eye.Add<Camera>();
            camera.Background = Color.FromRgb(0x0000ff);
            camera.TargetTexture = i == 0 ? null : picture;
        }

        var canvas = host.Scenes.Create("Canvas");
        canvas.Add<Canvas>();
        var bar = canvas.AddChild("Bar");
        var rect = bar.Add<RectTransform>();
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, Vector2.UnitX, Vector2.Zero);
        rect.SizeDelta = new Vector2(0, 100);
        var image = bar.Add<Image>();
        image.Sprite = Engine.Graphics2D.Sprite.Plain;
        image.Color = Color.FromRgb(0x00ff00);
    }

    private static void AssertColor(SKColor expected, Bitmap picture, int x, int y)
    {
        var seen = picture.Pixels.GetPixel(x, y);
        Assert.True(
            Math.Abs(seen.Red - expected.Red) < 12 && Math.Abs(seen.Green - expected.Green) < 12 && Math.Abs(seen.Blue - expected.Blue) < 12,
            $"expected {expected} at {x}, {y}, was {seen}");
    }
}
