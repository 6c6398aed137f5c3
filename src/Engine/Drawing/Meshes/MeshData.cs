namespace Hexbond.Engine.Drawing.Meshes;

/// <summary>A finished mesh. Corners of a triangle run clockwise seen from outside (left-handed space).</summary>
public sealed class MeshData(Vertex[] vertices, ushort[] indices)
{
    public ReadOnlySpan<Vertex> Vertices => vertices;
    public ReadOnlySpan<ushort> Indices => indices;
}
