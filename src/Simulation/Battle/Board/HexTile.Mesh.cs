using System.Numerics;

namespace Hexbond.Simulation.Battle.Board;

/// <content>The outline of a tile, for those who draw it.</content>
public sealed partial class HexTile
{
    private const int Corners = 6;
    private const int CornerDegrees = 60;

    /// <summary>On the ground, counted from +x towards +z; those of a pointy tile lie 30 degrees further.</summary>
    public static Vector3 Corner(Vector3 origin, float radius, int cornor, HexOrientation orientation)
    {
        var degrees = CornerDegrees * cornor + (orientation == HexOrientation.Pointy ? CornerDegrees / 2 : 0);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        return new(origin.X + radius * cos, 0, origin.Z + radius * sin);
    }

    public static HexMesh GetHexMesh(float radius, HexOrientation orientation)
    {
        var vertices = new Vector3[Corners];
        for (var i = 0; i < Corners; i++)
            vertices[i] = Corner(Vector3.Zero, radius, i, orientation);
        return new("Hexagonal Plane", vertices, [0, 2, 1, 0, 5, 2, 2, 5, 3, 3, 5, 4], Vector3.UnitY);
    }
}

/// <summary>A flat hexagon round the origin.</summary>
/// <param name="Name">For those who look at a scene.</param>
/// <param name="Vertices">The six corners.</param>
/// <param name="Triangles">Three indices for each.</param>
/// <param name="Normal">Of every vertex.</param>
public sealed record HexMesh(string Name, Vector3[] Vertices, int[] Triangles, Vector3 Normal);
