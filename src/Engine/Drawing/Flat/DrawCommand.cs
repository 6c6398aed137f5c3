using SkiaSharp;

namespace Hexbond.Engine.Drawing.Flat;

/// <summary>
/// Draws <paramref name="Count"/> vertices from <paramref name="First"/> on, four to a quad (a triangle repeats its last
/// corner), with one picture (null: plain colour) and inside one rectangle of the window.
/// </summary>
public readonly record struct DrawCommand(Picture? Picture, SKRectI Clip, int First, int Count);
