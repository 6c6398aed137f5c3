using System.Numerics;
using SkiaSharp;

namespace Hexbond.Engine.Drawing.Flat;

/// <summary>
/// A piece of a page that holds something painted: where it lies round its own origin in pixels, and where on the page.
/// </summary>
public readonly record struct PaintedPart(Bitmap? Page, SKRect Bounds, Vector2 From, Vector2 To)
{
    public bool IsEmpty => Page is null;
}
