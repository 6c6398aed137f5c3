using Hexbond.Desktop.Graphics;
using Hexbond.Engine.Graphics.Commands;
using Raylib_cs;
using Material = Hexbond.Engine.Graphics.Material;

namespace Hexbond.Desktop.Rendering;

/// <summary>Runs command buffers. A temporary target that was released serves the next request of its size.</summary>
internal sealed class CommandExecutor(ShaderLibrary shaders, TextureCache textures, SpriteRenderer sprites)
    : IRenderContext, IDisposable
{
    private readonly Dictionary<RenderTargetHandle, RenderTarget> _temporaries = [];
    private readonly List<RenderTarget> _idle = [];

    /// <summary>The camera's picture, while its passes run.</summary>
    public RenderTarget? CameraColor { get; set; }

    /// <summary>Null unless a command has drawn into it since it was last released.</summary>
    public RenderTarget? CameraTarget => _temporaries.GetValueOrDefault(RenderTargetHandle.CameraTarget);

    public void ExecuteCommandBuffer(CommandBuffer buffer)
    {
        try
        {
            foreach (var command in buffer.Commands)
                Execute(command);
        }
        catch (KeyNotFoundException exception)
        {
            throw new InvalidOperationException($"'{buffer.Name}' uses a render target that it hasn't got.", exception);
        }
    }

    public void Release(RenderTargetHandle handle)
    {
        if (_temporaries.Remove(handle, out var target))
            _idle.Add(target);
    }

    /// <summary>Frees all targets. The executor can be used again.</summary>
    public void Dispose()
    {
        _idle.AddRange(_temporaries.Values);
        _temporaries.Clear();
        FreeIdle();
    }

    private void Execute(RenderCommand command)
    {
        switch (command)
        {
            case RenderCommand.GetTemporary(var handle, var width, var height, var filter):
                GetTemporary(handle, width, height, filter);
                break;
            case RenderCommand.Release(var handle):
                Release(handle);
                break;
            case RenderCommand.Blit(var source, var destination, var material):
                var picture = TargetOf(source).Texture;
                TargetOf(destination).Begin();
                sprites.Blit(picture, shader: material is null ? null : Use(material));
                break;
            case RenderCommand.BlitBitmap(var source, var destination):
                TargetOf(destination).Begin();
                sprites.Blit(textures.Get(source), flipY: true);
                break;
            case RenderCommand.DrawMesh draw:
                DrawMesh(draw);
                break;
            case RenderCommand.ReadPixels read:
                ReadPixels(read);
                break;
        }
    }

    private RenderTarget TargetOf(RenderTargetHandle handle)
    {
        if (CameraColor is { } color && handle == RenderTargetHandle.CameraColor)
            return color;
        if (CameraColor is { } camera && handle == RenderTargetHandle.CameraTarget && CameraTarget is null)
            GetTemporary(handle, camera.Width, camera.Height, FilterMode.Bilinear);
        return _temporaries[handle];
    }

    private void GetTemporary(RenderTargetHandle handle, int width, int height, FilterMode filter)
    {
        Release(handle);
        var target = _idle.Find(idle => idle.Width == width && idle.Height == height);
        // After a resize the old ones would never be asked for again.
        if (target is null)
            FreeIdle();
        else
            _idle.Remove(target);
        _temporaries[handle] = target ??= new RenderTarget(width, height, Attachments.Color);
        var sampling = filter == FilterMode.Point ? Rlgl.TEXTURE_FILTER_NEAREST : Rlgl.TEXTURE_FILTER_LINEAR;
        Rlgl.TextureParameters(target.Texture, Rlgl.TEXTURE_MIN_FILTER, sampling);
        Rlgl.TextureParameters(target.Texture, Rlgl.TEXTURE_MAG_FILTER, sampling);
    }

    private void FreeIdle()
    {
        _idle.ForEach(target => target.Dispose());
        _idle.Clear();
    }

    private ShaderProgram Use(Material material)
    {
        var shader = shaders.Get("Sprite", material.Shader);
        shader.Use();
        shader.Set(material);
        return shader;
    }

    private void DrawMesh(RenderCommand.DrawMesh draw)
    {
        using SpriteBuffer triangles = new();
        foreach (var corners in draw.Mesh.Triangles.Select(VertexAt).Chunk(3))
            triangles.Quad(corners[0], corners[1], corners[2], corners[2]);
        triangles.Upload();

        var texture = draw.Properties.MainTexture is { } bitmap ? textures.Get(bitmap) : Rlgl.GetTextureIdDefault();
        TargetOf(draw.Destination).Begin();
        var shader = Use(draw.Material);
        shader.Set("viewProjection", draw.ViewProjection);
        foreach (var (name, vector) in draw.Properties.Vectors)
            shader.Set(name, vector);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
        Rlgl.EnableTexture(texture);
        triangles.Draw(0, triangles.Count);

        SpriteVertex VertexAt(int index) => new(draw.Mesh.Vertices[index], draw.Mesh.Uv[index], uint.MaxValue);
    }

    private void ReadPixels(RenderCommand.ReadPixels read)
    {
        // A target's first row is its lowest, a bitmap's its highest.
        using RenderTarget flipped = new(read.Destination.Width, read.Destination.Height, Attachments.Color);
        flipped.Begin();
        sprites.Blit(TargetOf(read.Source).Texture, flipY: true);
        PixelReader.ReadTexture(flipped.Texture, read.Destination);
    }
}
