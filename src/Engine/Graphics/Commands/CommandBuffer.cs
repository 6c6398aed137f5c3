using System.Numerics;
using Hexbond.Engine.Graphics2D;

namespace Hexbond.Engine.Graphics.Commands;

/// <summary>Records 2D drawing between render targets, for an <see cref="IRenderContext"/> to run on the GPU.</summary>
/// <param name="name">Says in an error whose commands these are.</param>
public sealed class CommandBuffer(string name)
{
    private readonly List<RenderCommand> _commands = [];

    public string Name => name;

    public IReadOnlyList<RenderCommand> Commands => _commands;

    /// <summary>Gives a handle a render target, until it is released. What it shows at first is undefined.</summary>
    public void GetTemporaryRT(RenderTargetHandle handle, int width, int height, FilterMode filter) =>
        _commands.Add(new RenderCommand.GetTemporary(handle, width, height, filter));

    public void ReleaseTemporaryRT(RenderTargetHandle handle) => _commands.Add(new RenderCommand.Release(handle));

    /// <summary>Fills one target with another, as it is or through a material's fragment shader.</summary>
    public void Blit(RenderTargetHandle source, RenderTargetHandle destination, Material? material = null) =>
        _commands.Add(new RenderCommand.Blit(source, destination, material));

    /// <summary>Fills a target with a picture.</summary>
    public void Blit(Bitmap source, RenderTargetHandle destination) =>
        _commands.Add(new RenderCommand.BlitBitmap(source, destination));

    /// <summary>Blends a mesh over what a target shows, without depth.</summary>
    public void DrawMesh(
        RenderTargetHandle destination, TexturedMesh mesh, Matrix4x4 viewProjection, Material material,
        MaterialPropertyBlock properties) =>
        _commands.Add(new RenderCommand.DrawMesh(destination, mesh, viewProjection, material, properties));

    /// <summary>Copies a target back from the GPU, scaled to the bitmap's size.</summary>
    public void ReadPixels(RenderTargetHandle source, Bitmap destination) =>
        _commands.Add(new RenderCommand.ReadPixels(source, destination));

    public void Clear() => _commands.Clear();
}

/// <summary>Whoever has a GPU to draw with.</summary>
public interface IRenderContext
{
    /// <summary>The commands are done on return.</summary>
    void ExecuteCommandBuffer(CommandBuffer buffer);
}
