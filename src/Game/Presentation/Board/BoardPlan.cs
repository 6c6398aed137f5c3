using System.Numerics;

namespace Hexbond.Game.Presentation.Board;

/// <summary>Where the tiles lie: nine columns along x, twelve rows along z, flat sides towards the players.</summary>
public static class BoardPlan
{
    public const int Columns = 9;
    public const int Rows = 12;
    public static readonly Vector3 Center = new(6, 0, MathF.Sqrt(3) * 5.75f);

    /// <summary>The middle of a tile; rows are counted from the near edge of the far side.</summary>
    public static Vector3 TileCenter(int column, int row) => new(1.5f * column, 0, MathF.Sqrt(3) * (row + column % 2 / 2f));

    public static bool IsFarHalf(int row) => row < Rows / 2;
}
