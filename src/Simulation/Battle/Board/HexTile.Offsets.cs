namespace Hexbond.Simulation.Battle.Board;

/// <content>
/// Between the two ways to count tiles. A column stands half a tile beside its neighbours: "even" numbers the rows as
/// if the even columns were shifted, "add" as if the odd ones were.
/// </content>
public sealed partial class HexTile
{
    public static OffsetCoord CubeToEvenFlat(CubeCoord cube) => new(cube.q, cube.r + (cube.q + (cube.q & 1)) / 2);

    public static CubeCoord EvenFlatToCube(OffsetCoord offset) =>
        new(offset.col, offset.row - (offset.col + (offset.col & 1)) / 2);

    public static OffsetCoord CubeToAddFlat(CubeCoord cube) => new(cube.q, cube.r + (cube.q >> 1));

    public static CubeCoord AddFlatToCube(OffsetCoord offset) => new(offset.col, offset.row - (offset.col >> 1));
}
