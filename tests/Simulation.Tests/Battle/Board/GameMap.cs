using Hexbond.Simulation.Battle.Board;

namespace Hexbond.Simulation.Tests.Battle.Board;

/// <summary>The game's own board, as it lies beside this program.</summary>
internal static class GameMap
{
    public static MapData Shared { get; } =
        MapData.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, MapData.AssetName + ".json")));

    public static HexGrid NewGrid()
    {
        var grid = new HexGrid();
        grid.GenerateGridFromData(Shared);
        return grid;
    }
}
