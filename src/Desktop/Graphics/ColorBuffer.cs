using Raylib_cs;

namespace Hexbond.Desktop.Graphics;

internal static class ColorBuffer
{
    /// <summary>Clears the current render target's color and depth.</summary>
    public static void Clear(Color color)
    {
        Rlgl.ClearColor(
            ToByte(color.R * color.A), ToByte(color.G * color.A), ToByte(color.B * color.A), ToByte(color.A));
        Rlgl.ClearScreenBuffers();

        static byte ToByte(float value) => (byte)(value * 255 + 0.5f);
    }
}
