using System.Numerics;
using Hexbond.Desktop.Windows;
using Hexbond.Engine;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Flat;
using Hexbond.Engine.Drawing.Meshes;
using Hexbond.Engine.Interface;
using Hexbond.Engine.Interface.Controls;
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
            Assert.Equal(new Vector2(300, 400), host.Interface.WindowSize);
            Bitmap copy = new(40, 40);
            BuildScene(host, new CameraPicture(40, 40) { Pixels = copy });
            host.Step(0.1);
            using var picture = window.TakePicture(host);

            AssertColour(new SKColor(0, 0, 255), picture, 150, 10);   // the camera's background
            AssertColour(new SKColor(255, 0, 0), picture, 150, 200);  // a glowing ball, in both views
            AssertColour(new SKColor(255, 0, 0), copy, 20, 20);
            AssertColour(new SKColor(0, 255, 0), picture, 150, 390);  // an image at the lower edge
        }

        // What was drawn is gone with the window; a new one starts afresh.
        using var second = new GameWindow(host, Small);
        second.Draw(host);
        Assert.False(second.CloseRequested);
    }

    private static bool HasDisplay => !OperatingSystem.IsLinux()
        || Environment.GetEnvironmentVariable("DISPLAY") is not null || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is not null;

    private static void BuildScene(EngineHost host, CameraPicture picture)
    {
        host.Scenes.Create("Sun").Add<Sun>();
        var ball = host.Scenes.Create("Ball");
        ball.Add<MeshView>().Mesh = new MeshBuilder().Paint(0xff0000, glow: 1).Ball(1).Build();
        for (var i = 0; i < 2; i++)
        {
            var eye = host.Scenes.Create("Camera");
            eye.Transform.LocalPosition = new Vector3(0, 0, -8);
            var camera = eye.Add<Camera>();
            camera.Background = Colour.FromRgb(0x0000ff);
            camera.Picture = i == 0 ? null : picture;
        }

        var canvas = host.Scenes.Create("Canvas");
        canvas.Add<Canvas>();
        var bar = canvas.AddChild("Bar");
        var rect = bar.Add<RectTransform>();
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, Vector2.UnitX, Vector2.Zero);
        rect.SizeDelta = new Vector2(0, 100);
        var image = bar.Add<Image>();
        image.Sprite = Engine.Drawing.Flat.Sprites.Sprite.Plain;
        image.Colour = Colour.FromRgb(0x00ff00);
    }

    private static void AssertColour(SKColor expected, Bitmap picture, int x, int y)
    {
        var seen = picture.Pixels.GetPixel(x, y);
        Assert.True(
            Math.Abs(seen.Red - expected.Red) < 12 && Math.Abs(seen.Green - expected.Green) < 12 && Math.Abs(seen.Blue - expected.Blue) < 12,
            $"expected {expected} at {x}, {y}, was {seen}");
    }
}
