using Hexbond.Engine.Graphics2D;
using Raylib_cs;

namespace Hexbond.Desktop.Graphics;

/// <summary>One GPU texture for each bitmap that was drawn; changed rows are uploaded when it is next drawn.</summary>
internal sealed unsafe class TextureCache : IDisposable
{
    private readonly Dictionary<Bitmap, (uint Texture, int Version)> _textures = [];

    public uint Get(Bitmap bitmap)
    {
        var isKnown = _textures.TryGetValue(bitmap, out var known);
        if (isKnown && known.Version == bitmap.Version)
            return known.Texture;

        if (isKnown)
        {
            var (top, rows) = bitmap.RowsChangedSince(known.Version).GetOffsetAndLength(bitmap.Height);
            var pixels = (byte*)bitmap.Pixels.GetPixels() + top * bitmap.Pixels.RowBytes;
            Rlgl.UpdateTexture(known.Texture, 0, top, bitmap.Width, rows, PixelFormat.UncompressedR8G8B8A8, pixels);
        }
        else
        {
            known.Texture = LinearTexture.Load((void*)bitmap.Pixels.GetPixels(), bitmap.Width, bitmap.Height);
            bitmap.Disposed += Free;
        }

        if (bitmap.HasMipmaps)
            LinearTexture.GenerateMipmaps(known.Texture, bitmap.Width, bitmap.Height);
        _textures[bitmap] = (known.Texture, bitmap.Version);
        return known.Texture;
    }

    public void Dispose()
    {
        foreach (var bitmap in _textures.Keys.ToArray())
            Free(bitmap);
    }

    private void Free(Bitmap bitmap)
    {
        bitmap.Disposed -= Free;
        if (_textures.Remove(bitmap, out var known))
            Rlgl.UnloadTexture(known.Texture);
    }
}
