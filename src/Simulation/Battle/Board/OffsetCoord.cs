namespace Hexbond.Simulation.Battle.Board;

/// <summary>A place on the hex board by column and row, as people count them.</summary>
public readonly record struct OffsetCoord(int col, int row)
{
    public override string ToString() => $"({col}, {row})";
}
