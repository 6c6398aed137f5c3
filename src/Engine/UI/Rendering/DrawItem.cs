using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.UI.Controls;
using SkiaSharp;

namespace Hexbond.Engine.UI.Rendering;

/// <summary>One graphic as the last frame showed it, with the state that it inherits from its ancestors.</summary>
/// <param name="Graphic">What to draw and to hit-test.</param>
/// <param name="Tint">Multiplies the graphic's colors.</param>
/// <param name="Highlight">
/// How much of its own color is added once more: what can be pressed lights up under the pointer.
/// </param>
/// <param name="Clip">The part of the window in which it shows.</param>
/// <param name="Offset">
/// Moves it in the window after its transform: a pressed button and its label shrink together.
/// </param>
/// <param name="ReceivesRaycasts">False when a group above lets the pointer through.</param>
/// <param name="WorldCamera">What a world-space canvas is seen through; null for a flat one.</param>
internal readonly record struct DrawItem(
    Graphic Graphic, Color Tint, float Highlight, SKRectI Clip, Matrix3x2 Offset, bool ReceivesRaycasts,
    Camera? WorldCamera)
{
    public bool IsHit(Vector2 windowPoint) =>
        ReceivesRaycasts && Graphic is { IsRunning: true, RaycastTarget: true }
            && Clip.Contains((int)windowPoint.X, (int)windowPoint.Y)
            && Graphic.IsHit(Graphic.RectTransform.ToLocalPoint(windowPoint));
}

/// <summary>What a control inherits from its ancestors. See <see cref="DrawItem"/>.</summary>
internal readonly record struct DrawState(
    Color Tint, float Highlight, SKRectI Clip, Matrix3x2 Offset, bool ReceivesRaycasts, Camera? WorldCamera);
