using System.Numerics;
using System.Runtime.InteropServices;

namespace Hexbond.Engine.Drawing.Flat;

/// <summary>
/// One corner: its place in window pixels (y down), its place in the picture from 0 to 1 (y down), and the colour to
/// multiply with, as premultiplied bytes in the order R, G, B, A.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct DrawVertex(Vector2 Position, Vector2 PictureAt, uint Tint)
{
    public static uint Pack(Colour colour)
    {
        var alpha = float.Clamp(colour.A, 0, 1) * 255;
        return Part(colour.R * alpha) | Part(colour.G * alpha) << 8 | Part(colour.B * alpha) << 16 | Part(alpha) << 24;
    }

    /// <summary>A premultiplied colour without alpha covers nothing: it only adds its light to what is behind it.</summary>
    public static uint AsLight(uint tint) => tint & 0x00ffffff;

    private static uint Part(float value) => (uint)(float.Clamp(value, 0, 255) + 0.5f);
}
