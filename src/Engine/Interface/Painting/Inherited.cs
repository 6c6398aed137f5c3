using System.Numerics;
using Hexbond.Engine.Drawing;
using SkiaSharp;

namespace Hexbond.Engine.Interface.Painting;

/// <summary>What a control takes over from everything above it. See <see cref="Shown"/>.</summary>
internal readonly record struct Inherited(Colour Tint, float Light, SKRectI Clip, Matrix3x2 Shift, bool Touchable);
