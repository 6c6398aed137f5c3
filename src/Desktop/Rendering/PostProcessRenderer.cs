using Hexbond.Desktop.Graphics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Logging;

namespace Hexbond.Desktop.Rendering;

/// <summary>Runs the stage's full-screen passes, each on the result of the one before.</summary>
internal sealed class PostProcessRenderer(ShaderLibrary shaders, SpriteRenderer sprites, Log log) : IDisposable
{
    private readonly List<CustomRenderPass> _queue = [];
    private readonly RenderTarget?[] _temporary = new RenderTarget?[2];

    /// <summary>Returns the picture to show: without any pass, the one that was given.</summary>
    public RenderTarget Apply(List<PostProcessFeature> features, RenderTarget source)
    {
        if (features.Count == 0)
        {
            Dispose();
            return source;
        }

        _queue.Clear();
        foreach (var feature in features)
            feature.AddRenderPasses(_queue, log);
        foreach (var pass in _queue.OrderBy(pass => pass.Settings.RenderPassEvent))
        {
            if (pass.VisibleMaterial is { } material)
                source = Blit(source, material);
        }

        return source;
    }

    public void Dispose()
    {
        foreach (var target in _temporary)
            target?.Dispose();
        Array.Clear(_temporary);
    }

    private RenderTarget Blit(RenderTarget source, Material material)
    {
        ref var target = ref _temporary[source == _temporary[0] ? 1 : 0];
        if (target?.Width != source.Width || target.Height != source.Height)
        {
            target?.Dispose();
            target = new RenderTarget(source.Width, source.Height);
        }

        target.Begin();
        var shader = shaders.Get("Sprite", material.Shader);
        shader.Use();
        shader.Set(material);
        sprites.Blit(source.Texture, shader: shader);
        return target;
    }
}
