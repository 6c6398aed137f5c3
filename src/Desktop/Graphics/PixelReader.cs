using Hexbond.Engine.Graphics2D;
using Raylib_cs;
using SkiaSharp;

namespace Hexbond.Desktop.Graphics;

/// <summary>Reads pixels back from the GPU.</summary>
internal static unsafe class PixelReader
{
    /// <summary>What has been drawn in the window so far in this frame.</summary>
    public static Bitmap ReadWindow(int width, int height)
    {
        var bitmap = new Bitmap(width, height);
        Copy(Rlgl.ReadScreenPixels(width, height), bitmap);
        return bitmap;
    }

    /// <summary>A texture whose first row is the upper one.</summary>
    public static void ReadTexture(uint texture, Bitmap into) =>
        Copy(Rlgl.ReadTexturePixels(texture, into.Width, into.Height, PixelFormat.UncompressedR8G8B8A8), into);

    private static void Copy(void* pixels, Bitmap into)
    {
        using (var given = new SKBitmap())
        {
            given.InstallPixels(into.Pixels.Info, (nint)pixels);
            into.Paint(canvas =>
            {
                canvas.Clear();
                canvas.DrawBitmap(given, 0, 0, SKSamplingOptions.Default);
            });
        }

        Raylib.MemFree(pixels);
    }
}
