using System.Numerics;

namespace Hexbond.Engine.Drawing.Meshes;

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
        _indices = [.. triangles.Where(IsInked).Concat(triangles.Where(triangle => !IsInked(triangle))).SelectMany(corner => corner)];
        InkedIndices = triangles.Count(IsInked) * 3;
    }

    public ReadOnlySpan<Vertex> Vertices => _vertices;
    public ReadOnlySpan<ushort> Indices => _indices;

    /// <summary>How many of the indices, from the first on, belong to triangles with an ink line.</summary>
    public int InkedIndices { get; }

    /// <summary>For each bone, a ball round everything that it moves.</summary>
    public IReadOnlyList<BoneBounds> Bounds =>
        field ??= [.. _vertices.GroupBy(vertex => vertex.Finish.Bone, vertex => vertex.Position).Select(BallAround)];

    private static BoneBounds BallAround(IGrouping<byte, Vector3> corners)
    {
        var centre = (corners.Aggregate(Vector3.Min) + corners.Aggregate(Vector3.Max)) / 2;
        return new BoneBounds(corners.Key, centre, corners.Max(corner => Vector3.Distance(corner, centre)));
    }

    private bool IsInked(ushort[] triangle) => _vertices[triangle[0]].Finish.Ink > 0;
}
