using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics.Meshes;
using Hexbond.Simulation.Battle.Board;

namespace Hexbond.Game.Presentation.Board;

/// <summary>The tiles: a calm color for each half, a soft bright rim, and earth below.</summary>
internal static class TileShapes
{
    public const float Depth = 0.55f;

    private static readonly uint[] SandTops = [0xf0e0c0, 0xe6d2a8, 0xebd9b4];
    private static readonly uint[] GreenTops = [0xc6e88c, 0xb2db76, 0xbce281];

    public static Vector3 CenterOf(IReadOnlyList<GridTile> tiles) =>
        tiles.Aggregate(Vector3.Zero, (sum, tile) => sum + tile.Position.ToVector3()) / tiles.Count;

    public static void AddTiles(this MeshBuilder mesh, IReadOnlyList<GridTile> tiles, bool isGreenAtHighZ)
    {
        var middle = CenterOf(tiles).Z;
        foreach (var tile in tiles)
        {
            var center = tile.Position.ToVector3();
            var isGreen = (center.Z > middle) == isGreenAtHighZ;
            var at = Trs.At(center.X, 0, center.Z, yaw: 30);

            // No two neighbors have the same shade.
            var top = Color.FromRgb((isGreen ? GreenTops : SandTops)[((tile.q - tile.r) % 3 + 3) % 3]);
            Band(top * 0.97f, new(0.80f, 0), new(0, 0));
            Band(top, new(0.90f, 0), new(0.80f, 0));
            Band(Color.FromRgb(isGreen ? 0xe6f8bcu : 0xfff6e2u), new(0.955f, -0.05f), new(0.90f, 0));
            Band(Color.FromRgb(isGreen ? 0x9c7a48u : 0xc79a64u), new(0.965f, -0.16f), new(0.955f, -0.05f));
            Band(Color.FromRgb(isGreen ? 0x86643cu : 0xa97c4cu), new(0.975f, -Depth), new(0.965f, -0.16f));

            void Band(Color color, Vector2 outer, Vector2 inner) =>
                mesh.Paint(color).Lathe([outer, inner], 6, at, faceted: true);
        }
    }
}
