using System.Numerics;

namespace Hexbond.Engine.Graphics.Meshes;

/// <summary>
/// A finished mesh. Corners of a triangle run clockwise seen from outside (left-handed space). The triangles that bear an
/// ink line come first, so that the line can be drawn without the others.
/// </summary>
public sealed class MeshData
{
    private readonly Vertex[] _vertices;
    private readonly ushort[] _indices;

    public MeshData(Vertex[] vertices, ushort[] indices)
    {
        _vertices = vertices;
        ushort[][] triangles = [.. indices.Chunk(3)];
        _indices = [.. triangles.Where(HasOutline).Concat(triangles.Where(triangle => !HasOutline(triangle))).SelectMany(vertex => vertex)];
        OutlineIndexCount = triangles.Count(HasOutline) * 3;
    }

    public ReadOnlySpan<Vertex> Vertices => _vertices;
    public ReadOnlySpan<ushort> Indices => _indices;

    /// <summary>How many of the indices, from the first on, belong to triangles with an ink line.</summary>
    public int OutlineIndexCount { get; }

    /// <summary>For each bone, a ball round everything that it moves.</summary>
    public IReadOnlyList<BoneBounds> Bounds =>
        field ??= [.. _vertices.GroupBy(vertex => vertex.Surface.Bone, vertex => vertex.Position).Select(BoundingSphere)];

    private static BoneBounds BoundingSphere(IGrouping<byte, Vector3> positions)
    {
        var center = (positions.Aggregate(Vector3.Min) + positions.Aggregate(Vector3.Max)) / 2;
        return new BoneBounds(positions.Key, center, positions.Max(vertex => Vector3.Distance(vertex, center)));
    }

    private bool HasOutline(ushort[] triangle) => _vertices[triangle[0]].Surface.Outline > 0;
}

/// <summary>A ball round all corners that follow one bone, in the mesh's own space.</summary>
public readonly record struct BoneBounds(int Bone, Vector3 Center, float Radius);
