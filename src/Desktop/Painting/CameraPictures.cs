using Hexbond.Desktop.Graphics;
using Hexbond.Engine.Drawing;
using Raylib_cs;

namespace Hexbond.Desktop.Painting;

/// <summary>
/// What cameras see that look into pictures. Each is drawn at twice its size and shrunk, which smooths its edges.
/// </summary>
internal sealed class CameraPictures : IDisposable
{
    private const float InkPixels = 2;
    private readonly Dictionary<CameraPicture, (RenderTarget Target, int Version)> _pictures = [];

    public uint TextureOf(CameraPicture picture) =>
        _pictures.TryGetValue(picture, out var known) ? known.Target.Texture : Rlgl.GetTextureIdDefault();

    public void Draw(Stage stage, StagePainter painter, SpritePainter sprites)
    {
        foreach (var camera in stage.Cameras)
        {
            if (camera.Picture is not { } picture)
                continue;
            var isKnown = _pictures.TryGetValue(picture, out var known);
            if (isKnown && known.Version == picture.Version && !picture.Live)
                continue;
            if (!isKnown)
            {
                known.Target = new RenderTarget(picture.Width, picture.Height);
                picture.Disposed += Free;
            }

            _pictures[picture] = (known.Target, picture.Version);
            using var large = new RenderTarget(picture.Width * 2, picture.Height * 2);
            painter.Draw(stage, camera, large, InkPixels);
            known.Target.Begin();
            sprites.DrawWhole(large.Texture, upsideDown: true);
            if (picture.Pixels is { } pixels)
                PixelReader.ReadTexture(known.Target.Texture, pixels);
            picture.NotifyDrawn();
        }
    }

    public void Dispose()
    {
        foreach (var picture in _pictures.Keys.ToArray())
            Free(picture);
    }

    private void Free(CameraPicture picture)
    {
        picture.Disposed -= Free;
        if (_pictures.Remove(picture, out var known))
            known.Target.Dispose();
    }
}
