using Hexbond.Desktop.Graphics;
using Hexbond.Engine.Graphics;
using Raylib_cs;

namespace Hexbond.Desktop.Rendering;

/// <summary>
/// The framebuffers behind render textures. Each is supersampled at twice its size, which smooths its edges.
/// </summary>
internal sealed class RenderTextureCache : IDisposable
{
    private const float OutlineWidth = 2;
    private readonly Dictionary<RenderTexture, (RenderTarget Target, int Version)> _targets = [];

    public uint TextureOf(RenderTexture texture) =>
        _targets.TryGetValue(texture, out var known) ? known.Target.Texture : Rlgl.GetTextureIdDefault();

    public void Draw(Stage stage, StageRenderer renderer, SpriteRenderer sprites)
    {
        foreach (var camera in stage.Cameras)
        {
            if (camera.TargetTexture is not { } texture)
                continue;
            var isKnown = _targets.TryGetValue(texture, out var known);
            if (isKnown && known.Version == texture.Version && !texture.IsLive)
                continue;
            if (!isKnown)
            {
                known.Target = new RenderTarget(texture.Width, texture.Height, Attachments.Color);
                texture.Disposed += Free;
            }

            _targets[texture] = (known.Target, texture.Version);
            using var large = new RenderTarget(texture.Width * 2, texture.Height * 2);
            renderer.Draw(stage, camera, large, OutlineWidth);
            known.Target.Begin();
            sprites.Blit(large.Texture, flipY: true);
            if (texture.Pixels is { } pixels)
                PixelReader.ReadTexture(known.Target.Texture, pixels);
            texture.NotifyDrawn();
        }
    }

    public void Dispose()
    {
        foreach (var texture in _targets.Keys.ToArray())
            Free(texture);
    }

    private void Free(RenderTexture texture)
    {
        texture.Disposed -= Free;
        if (_targets.Remove(texture, out var known))
            known.Target.Dispose();
    }
}
