using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics.Meshes;

namespace Hexbond.Game.Presentation.Board;

/// <summary>The tiles: a calm color for each half, a soft bright rim, and earth below.</summary>
internal static class TileShapes
{
    public const float Depth = 0.55f;
    private static readonly Color[] FarTops = [Color.FromRgb(0xf0e0c0), Color.FromRgb(0xe6d2a8), Color.FromRgb(0xebd9b4)];
    private static readonly Color[] NearTops = [Color.FromRgb(0xc6e88c), Color.FromRgb(0xb2db76), Color.FromRgb(0xbce281)];

    public static void AddTiles(this MeshBuilder mesh)
    {
        for (var column = 0; column < BoardPlan.Columns; column++)
        {
            for (var row = 0; row < BoardPlan.Rows; row++)
            {
                var far = BoardPlan.IsFarHalf(row);
                var center = BoardPlan.TileCenter(column, row);
                var at = Trs.At(center.X, 0, center.Z, yaw: 30);
                var top = (far ? FarTops : NearTops)[(column * 2 + row * 3 + column / 2) % 3];
                mesh.Paint(top * 0.97f).Lathe([new(0.80f, 0), new(0, 0)], 6, at, faceted: true);
                mesh.Paint(top).Lathe([new(0.90f, 0), new(0.80f, 0)], 6, at, faceted: true);
                mesh.Paint(far ? 0xfff6e2u : 0xe6f8bcu).Lathe([new(0.955f, -0.05f), new(0.90f, 0)], 6, at, faceted: true);
                mesh.Paint(far ? 0xc79a64u : 0x9c7a48u).Lathe([new(0.965f, -0.16f), new(0.955f, -0.05f)], 6, at, faceted: true);
                mesh.Paint(far ? 0xa97c4cu : 0x86643cu).Lathe([new(0.975f, -Depth), new(0.965f, -0.16f)], 6, at, faceted: true);
            }
        }
    }
}
