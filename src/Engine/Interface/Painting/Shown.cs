using System.Numerics;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Interface.Controls;
using SkiaSharp;

namespace Hexbond.Engine.Interface.Painting;

/// <summary>One graphic as the last frame showed it, with all that it takes over from the objects above.</summary>
/// <param name="Graphic">What to draw and to touch.</param>
/// <param name="Tint">Multiplies the graphic's colours.</param>
/// <param name="Light">How much of its own colour is added once more: what can be pressed lights up under the pointer.</param>
/// <param name="Clip">The part of the window in which it shows.</param>
/// <param name="Shift">Moves it in the window after its transform: a pressed button and its label shrink together.</param>
/// <param name="Touchable">False when a group above lets the pointer through.</param>
internal readonly record struct Shown(Graphic Graphic, Colour Tint, float Light, SKRectI Clip, Matrix3x2 Shift, bool Touchable)
{
    public bool IsHit(Vector2 windowPoint) =>
        Touchable && Graphic is { IsRunning: true, TakesTouches: true }
            && Clip.Contains((int)windowPoint.X, (int)windowPoint.Y)
            && Graphic.IsHit(Graphic.RectTransform.ToLocalPoint(windowPoint));
}
