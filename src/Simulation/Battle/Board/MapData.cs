using System.Text.Json;

namespace Hexbond.Simulation.Battle.Board;

/// <summary>The authored board. Worlds may share it.</summary>
public sealed record MapData(IReadOnlyList<GridTile>? Map)
{
    /// <summary>The name of the built-in text that holds it.</summary>
    public const string AssetName = "JsonData/Cfg/MapData";

    public static MapData Parse(string json) =>
        JsonSerializer.Deserialize<MapData>(json) ?? throw new JsonException($"'{AssetName}' holds nothing.");
}
