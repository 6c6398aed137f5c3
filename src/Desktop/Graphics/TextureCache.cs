using Hexbond.Engine.Graphics2D;
using Raylib_cs;

namespace Hexbond.Desktop.Graphics;

/// <summary>One GPU texture for each bitmap that was drawn; changed rows are uploaded when it is next drawn.</summary>
internal sealed unsafe class TextureCache : IDisposable
{
    private readonly Dictionary<Bitmap, (uint Texture, int Version)> _textures = [];

    public uint Get(Bitmap bitmap)
    {
        if (!_textures.TryGetValue(bitmap, out var known))
        {
            known = (LinearTexture.Load((void*)bitmap.Pixels.GetPixels(), bitmap.Width, bitmap.Height), bitmap.Version);
            _textures[bitmap] = known;
            bitmap.Disposed += Free;
        }
        else if (known.Version != bitmap.Version)
        {
            var (top, rows) = bitmap.RowsChangedSince(known.Version).GetOffsetAndLength(bitmap.Height);
            var pixels = (byte*)bitmap.Pixels.GetPixels() + top * bitmap.Pixels.RowBytes;
            Rlgl.UpdateTexture(known.Texture, 0, top, bitmap.Width, rows, PixelFormat.UncompressedR8G8B8A8, pixels);
            _textures[bitmap] = (known.Texture, bitmap.Version);
        }
        else
        {
            return known.Texture;
        }

        if (bitmap.HasMipmaps)
            LinearTexture.GenerateMipmaps(known.Texture, bitmap.Width, bitmap.Height);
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
