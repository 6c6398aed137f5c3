using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics.Commands;
using Hexbond.Engine.Graphics2D;

namespace Hexbond.Game.Dormant.Helpers;

/// <summary>
/// Copies, merges, scales and flips pictures, on plain pixels. Offsets count from the upper left corner, and what
/// would fall outside a picture is dropped.
/// </summary>
public static class TextureHelper
{
    private const int MergeSize = 1024;
    private const float OverrideOpacity = 1.1f;
    private const string ScaleAndOffset = "_MainTex_ST";

    /// <summary>As an override color it means that there is none.</summary>
    public static readonly Color Magenta = new(1, 0, 1);

    /// <summary>What the camera drew last.</summary>
    public static PixelBuffer RenderTextureToTexture2D(RenderTexture texture) => PixelBuffer.From(
        texture.Pixels?.Pixels ?? throw new ArgumentException("It is not read back into pixels.", nameof(texture)));

    public static PixelBuffer TextureToTexture2D(Texture texture) => Applied(
        texture is Bitmap bitmap ? PixelBuffer.From(bitmap.Pixels) : RenderTextureToTexture2D((RenderTexture)texture));

    /// <inheritdoc cref="MergeByCpu"/>
    public static PixelBuffer Merge(
        PixelBuffer baseTexture, PixelBuffer tt2, int offsetX, int offsetY, Color overideColor) =>
        MergeByCpu(baseTexture, tt2, offsetX, offsetY, overideColor);

    /// <summary>Writes the second picture into the first, without blending, and returns the first.</summary>
    public static PixelBuffer MergeByCpu(
        PixelBuffer baseTexture, PixelBuffer tt2, int offsetX, int offsetY, Color overideColor)
    {
        Stamp(baseTexture, tt2, x => offsetX + x, offsetY, overideColor);
        return Applied(baseTexture);
    }

    /// <summary>Merges, and then once more mirrored, a distance and one pixel to the right.</summary>
    public static PixelBuffer DrawSymmetryTexture(
        PixelBuffer self, PixelBuffer texture, int offsetX, int offsetY, int distance, Color overideColor)
    {
        Stamp(self, texture, x => offsetX + x, offsetY, overideColor);
        Stamp(self, texture, x => offsetX + distance + texture.Width - x, offsetY, overideColor);
        return Applied(self);
    }

    /// <summary>
    /// A new picture of 1024 x 1024: the first, and all over it one fixed cutting of the second, half its width and
    /// height.
    /// </summary>
    /// <param name="gpu">The window, as <see cref="Engine.EngineHost.Display"/> gives it.</param>
    /// <param name="baseTexture">Is stretched to the whole size.</param>
    /// <param name="tt2">Its cutting begins a quarter from the left and a twentieth from the bottom.</param>
    /// <param name="offsetX">Has no effect.</param>
    /// <param name="offsetY">Has no effect.</param>
    public static PixelBuffer MergeByGpu(
        IRenderContext gpu, PixelBuffer baseTexture, PixelBuffer tt2, int offsetX, int offsetY)
    {
        var (buffer, material, properties, quad) = CreateCommandBuffer();
        properties.MainTexture = Applied(tt2).Bitmap;
        properties.Vectors[ScaleAndOffset] = new Vector4(0.5f, 0.5f, 0.25f, 0.05f);
        var projection = Matrix4x4.CreateOrthographicOffCenterLeftHanded(0, 1, 0, 1, -1, 100);
        RenderTargetHandle target = new("_MergeTexture");
        using Bitmap merged = new(MergeSize, MergeSize);

        buffer.GetTemporaryRT(target, MergeSize, MergeSize, FilterMode.Bilinear);
        buffer.Blit(Applied(baseTexture).Bitmap, target);
        buffer.DrawMesh(target, quad, projection, material, properties);
        buffer.ReadPixels(target, merged);
        buffer.ReleaseTemporaryRT(target);
        gpu.ExecuteCommandBuffer(buffer);
        return TextureToTexture2D(merged);
    }

    /// <summary>An empty buffer, and what it takes to draw a picture on a quad from (0, 0) to (1, 1).</summary>
    public static (CommandBuffer Buffer, Material Material, MaterialPropertyBlock Properties, TexturedMesh Quad)
        CreateCommandBuffer()
    {
        Material material = new("Textured", Blend.Alpha);
        material.Set(ScaleAndOffset, new Vector4(1, 1, 0, 0));
        Vector2[] corners = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];
        TexturedMesh quad = new([.. corners.Select(corner => new Vector3(corner, 0.1f))], [0, 1, 2, 2, 3, 0], corners);
        return (new CommandBuffer(nameof(TextureHelper)), material, new MaterialPropertyBlock(), quad);
    }

    /// <summary>A silhouette in one color.</summary>
    public static PixelBuffer ChangeColor(PixelBuffer texture, Color overideColor) => Generate(
        texture.Width, texture.Height,
        (x, y) => texture[x, y].A is > 0 and var alpha ? overideColor.WithAlpha(alpha) : Color.Clear);

    /// <summary>A cutting that may begin between pixels.</summary>
    public static PixelBuffer ScaleTextureCutOut(
        PixelBuffer originalTexture, float offsetX, float offsetY, float originalWidth, float originalHeight) =>
        Generate(
            (int)MathF.Ceiling(originalWidth), (int)MathF.Ceiling(originalHeight),
            (x, y) => Sample(originalTexture, x + offsetX, y + offsetY));

    public static PixelBuffer ScaleTexture(PixelBuffer source, int targetWidth, int targetHeight) => Generate(
        targetWidth, targetHeight,
        (x, y) => Sample(source, (float)x / targetWidth * source.Width, (float)y / targetHeight * source.Height));

    public static PixelBuffer HorizontalFlipTexture(PixelBuffer texture) =>
        Generate(texture.Width, texture.Height, (x, y) => texture[texture.Width - 1 - x, y]);

    public static PixelBuffer VerticalFlipTexture(PixelBuffer texture) =>
        Generate(texture.Width, texture.Height, (x, y) => texture[x, texture.Height - 1 - y]);

    private static void Stamp(PixelBuffer target, PixelBuffer stamp, Func<int, int> columnOf, int top, Color color)
    {
        for (var y = Math.Max(0, -top); y < Math.Min(stamp.Height, target.Height - top); y++)
        {
            for (var x = 0; x < stamp.Width; x++)
            {
                var (column, pixel) = (columnOf(x), stamp[x, y]);
                if (column >= 0 && column < target.Width)
                    target[column, top + y] = color == Magenta ? pixel : color.WithAlpha(pixel.A * OverrideOpacity);
            }
        }
    }

    private static PixelBuffer Generate(int width, int height, Func<int, int, Color> pixelAt)
    {
        PixelBuffer made = new(width, height);
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
                made[x, y] = pixelAt(x, y);
        }

        return Applied(made);
    }

    /// <summary>Bilinear, and clamped to the edges.</summary>
    private static Color Sample(PixelBuffer source, float x, float y)
    {
        (x, y) = (Math.Clamp(x, 0, source.Width - 1), Math.Clamp(y, 0, source.Height - 1));
        var (left, top) = ((int)x, (int)y);
        var (right, bottom) = (Math.Min(left + 1, source.Width - 1), Math.Min(top + 1, source.Height - 1));
        return Color.Lerp(
            Color.Lerp(source[left, top], source[right, top], x - left),
            Color.Lerp(source[left, bottom], source[right, bottom], x - left), y - top);
    }

    private static PixelBuffer Applied(PixelBuffer pixels)
    {
        pixels.Apply();
        return pixels;
    }
}
