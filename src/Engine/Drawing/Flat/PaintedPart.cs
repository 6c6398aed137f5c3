using System.Numerics;
using SkiaSharp;

namespace Hexbond.Engine.Drawing.Flat;

/// <summary>
/// A piece of a picture that holds something painted: where it lies round its own origin in pixels, and where in the
/// picture from 0 to 1. Without a page there was nothing to paint.
/// </summary>
public readonly record struct PaintedPart(Picture? Page, SKRectI Bounds, Vector2 From, Vector2 To);
