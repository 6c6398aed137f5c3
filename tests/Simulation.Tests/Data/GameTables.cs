using Hexbond.Simulation.Data;

namespace Hexbond.Simulation.Tests.Data;

/// <summary>The game's own tables, as the build has packed them beside this program.</summary>
public sealed class GameTables : IResourceManager
{
    /// <summary>Loaded once: rows never change, and worlds may share them.</summary>
    public static DataTableComponent Shared { get; } = Load();

    public Task<T?> LoadAssetAsync<T>(string assetName) where T : class =>
        Task.FromResult(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, assetName)) as T);

    private static DataTableComponent Load()
    {
        var tables = new DataTableComponent(new GameTables());
        foreach (string name in ExcelGlobal.DataTableNames)
            tables.LoadDataTableAsync(name, LoadType.Bytes).GetAwaiter().GetResult();
        return tables;
    }
}
