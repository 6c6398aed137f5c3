using System.Numerics;
using Hexbond.Engine.Graphics2D;

namespace Hexbond.Engine.Graphics.Commands;

/// <summary>One recorded call of a <see cref="CommandBuffer"/>.</summary>
public abstract record RenderCommand
{
    public sealed record GetTemporary(RenderTargetHandle Handle, int Width, int Height, FilterMode Filter)
        : RenderCommand;

    public sealed record Release(RenderTargetHandle Handle) : RenderCommand;

    public sealed record Blit(RenderTargetHandle Source, RenderTargetHandle Destination, Material? Material)
        : RenderCommand;

    public sealed record BlitBitmap(Bitmap Source, RenderTargetHandle Destination) : RenderCommand;

    public sealed record DrawMesh(
        RenderTargetHandle Destination, TexturedMesh Mesh, Matrix4x4 ViewProjection, Material Material,
        MaterialPropertyBlock Properties) : RenderCommand;

    public sealed record ReadPixels(RenderTargetHandle Source, Bitmap Destination) : RenderCommand;
}

/// <summary>Names a render target. The camera's two exist only while its passes run.</summary>
public readonly record struct RenderTargetHandle(string Name)
{
    /// <summary>What the camera has drawn.</summary>
    public static readonly RenderTargetHandle CameraColor = new("_CameraColorTexture");

    /// <summary>What is shown in its place, if a pass draws into it.</summary>
    public static readonly RenderTargetHandle CameraTarget = new("_CameraTarget");
}

public enum FilterMode
{
    Point = 0,
    Bilinear = 1,
}

/// <summary>Triangles with texture coordinates, which count from a picture's lower left corner.</summary>
public sealed record TexturedMesh(Vector3[] Vertices, int[] Triangles, Vector2[] Uv);

/// <summary>What one drawing sets on top of its material.</summary>
public sealed class MaterialPropertyBlock
{
    /// <summary>The shader's "mainTexture"; plain white without one.</summary>
    public Bitmap? MainTexture { get; set; }

    public Dictionary<string, Vector4> Vectors { get; } = [];
}
