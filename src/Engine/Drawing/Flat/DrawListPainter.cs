using System.Runtime.InteropServices;
using SkiaSharp;

namespace Hexbond.Engine.Drawing.Flat;

/// <summary>Paints a <see cref="DrawList"/> with Skia, for pictures without a window. Camera pictures stay empty.</summary>
public static class DrawListPainter
{
    public static void Paint(DrawList list, SKCanvas canvas)
    {
        foreach (var command in list.Commands)
        {
            if (command.Picture is not (null or Bitmap))
                continue;
            canvas.Save();
            canvas.ClipRect(command.Clip);
            var vertices = list.Vertices.Slice(command.First, command.Count);
            for (int first = 0, end; first < vertices.Length; first = end)
            {
                var shines = Shines(vertices[first]);
                for (end = first + 4; end < vertices.Length && Shines(vertices[end]) == shines;)
                    end += 4;
                Paint(canvas, command.Picture as Bitmap, vertices[first..end], shines);
            }

            canvas.Restore();
        }
    }

    public static SKBitmap Paint(DrawList list, int width, int height, Colour background)
    {
        var picture = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(new SKColorF(background.R, background.G, background.B, background.A));
        Paint(list, canvas);
        return picture;
    }

    private static bool Shines(in DrawVertex vertex) => vertex.Tint > 0 && DrawVertex.AsLight(vertex.Tint) == vertex.Tint;

    private static void Paint(SKCanvas canvas, Bitmap? bitmap, ReadOnlySpan<DrawVertex> quads, bool shines)
    {
        var count = quads.Length / 4 * 6;
        var positions = new SKPoint[count];
        var places = new SKPoint[count];
        var colours = new SKColor[count];
        for (var i = 0; i < count; i++)
        {
            var vertex = quads[i / 6 * 4 + Corner(i % 6)];
            positions[i] = new SKPoint(vertex.Position.X, vertex.Position.Y);
            places[i] = new SKPoint(vertex.PictureAt.X * bitmap?.Width ?? 0, vertex.PictureAt.Y * bitmap?.Height ?? 0);
            colours[i] = Straight(shines ? vertex.Tint | 0xff000000 : vertex.Tint);
        }

        using var paint = new SKPaint { BlendMode = shines ? SKBlendMode.Plus : SKBlendMode.SrcOver };
        using var image = bitmap is null ? null : SKImage.FromBitmap(bitmap.Pixels);
        using var texture = image?.ToShader(
            SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear));
        paint.Shader = texture;
        using var vertices = SKVertices.CreateCopy(
            SKVertexMode.Triangles, positions, texture is null ? null : places, colours);
        canvas.DrawVertices(vertices, texture is null ? SKBlendMode.Dst : SKBlendMode.Modulate, paint);
    }

    /// <summary>A quad's corners 0 1 2 3 as the two triangles 0 1 2 and 0 2 3.</summary>
    private static int Corner(int index) => index < 3 ? index : index == 3 ? 0 : index - 2;

    private static SKColor Straight(uint tint)
    {
        Span<byte> part = stackalloc byte[4];
        MemoryMarshal.Write(part, tint);
        var alpha = part[3];
        return alpha == 0 ? SKColors.Transparent : new SKColor(Part(part[0]), Part(part[1]), Part(part[2]), alpha);

        byte Part(byte value) => (byte)Math.Min(255, (value * 255 + alpha / 2) / alpha);
    }
}
