using Hexbond.Engine.Drawing;
using Raylib_cs;

namespace Hexbond.Desktop.Graphics;

internal static class Paint
{
    /// <summary>Fills what is being drawn on with one colour, and forgets its depth.</summary>
    public static void Clear(Colour colour)
    {
        Rlgl.ClearColor(Part(colour.R * colour.A), Part(colour.G * colour.A), Part(colour.B * colour.A), Part(colour.A));
        Rlgl.ClearScreenBuffers();

        static byte Part(float value) => (byte)(value * 255 + 0.5f);
    }
}
