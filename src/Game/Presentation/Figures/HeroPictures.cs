using System.Numerics;
using System.Text.RegularExpressions;
using Hexbond.Engine;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.UI.Controls;
using SkiaSharp;

namespace Hexbond.Game.Presentation.Figures;

/// <summary>
/// Serves pictures of the figures as if they were files: the head icons, and the flip book of a standing hero. Its
/// frames are drawn once into a sprite sheet, since a live camera for each card would cost most of a frame.
/// </summary>
public sealed partial class HeroPictures
{
    private const int Columns = 4;
    private const int Rows = 4;
    private const int FrameSize = 208;

    /// <summary>The side of a frame, and how far above its lower edge the feet stand, in world units.</summary>
    private const float Cell = 2.1f;
    private const float Feet = 0.16f;

    /// <summary>From so far away, every figure of the sheet is seen at nearly the same angle.</summary>
    private const float Distance = 300;

    /// <summary>Degrees that a figure leans towards the camera, as if it were seen from a little above.</summary>
    private const float Tilt = 10;

    private readonly EngineHost _host;
    private readonly FigureFactory _figures;
    private readonly PictureCache<SpriteClip> _clips;

    private HeroPictures(EngineHost host)
    {
        (_host, _figures, _clips) = (host, new(host), new(Film));
        host.Assets.Unloaded += _clips.FreeUnused;
    }

    /// <summary>Teaches the host's assets these pictures.</summary>
    public static void Serve(EngineHost host)
    {
        var pictures = new HeroPictures(host);
        var portraits = new Portraits(host, pictures._figures);
        host.Assets.AddSource(path => FigureIn(HeadIconPath(), path) is { } name ? portraits.Of(name) : null);
        host.Assets.AddSource(path => FigureIn(ClipPath(), path) is { } name ? pictures._clips.Of(name) : null);
    }

    private static string? FigureIn(Regex pattern, string path) =>
        pattern.Match(path) is { Success: true } match ? "Heroes/" + match.Groups[1].Value : null;

    private (SpriteClip Clip, RenderTexture Texture) Film(string name)
    {
        var sheet = new RenderTexture(Columns * FrameSize, Rows * FrameSize);
        var studio = new Studio(
            _host, _figures, sheet, eye: new Vector3(0, 0, -Distance), target: Vector3.Zero,
            fieldOfView: 2 * float.RadiansToDegrees(MathF.Atan(Rows * Cell / 2 / Distance)));
        var frames = new Sprite[Columns * Rows];
        float seconds = 0;
        for (var index = 0; index < frames.Length; index++)
        {
            var (row, column) = Math.DivRem(index, Columns);
            var cell = new Vector3(column + 0.5f - Columns / 2f, Rows / 2f - row - 1, 0) * Cell;
            var animator = studio.Add(name, heading: 160, cell + Feet * Vector3.UnitY);
            animator.Transform.LocalRotation =
                Quaternion.CreateFromAxisAngle(Vector3.UnitX, float.DegreesToRadians(-Tilt))
                * animator.Transform.LocalRotation;

            // A tall hat must not reach into the frame above.
            animator.Transform.LocalScale = new Vector3(MathF.Min(1, (Cell - 2 * Feet) / _figures.LookOf(name).Height));
            seconds = animator.Clip!.Length;
            animator.Advance(seconds * index / frames.Length);
            animator.Enabled = false;
            var inside = SKRectI.Create(column * FrameSize + 1, row * FrameSize + 1, FrameSize - 2, FrameSize - 2);
            frames[index] = new Sprite(sheet, inside);
        }

        studio.CloseAfterPicture();
        return (new(frames, seconds), sheet);
    }

    [GeneratedRegex(@"^Art/UI/UISprites/HeadIcon/(\w+)_[sh](\.png)?$")]
    private static partial Regex HeadIconPath();

    [GeneratedRegex(@"^Art/Battle/Animation/(\w+)/\1(\.\w+)?$")]
    private static partial Regex ClipPath();
}
