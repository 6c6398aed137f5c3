using Hexbond.Simulation.Data;

namespace Hexbond.Simulation.Tests.Data;

/// <summary>The game's own tables, as the build has packed them beside this program.</summary>
public sealed class GameTables : IResourceManager
{
    private static readonly string Content = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>Loaded once: rows never change, and worlds may share them.</summary>
    public static DataTableComponent Shared { get; } = Load(ExcelGlobal.DataTableNames);

    public static string ReadSource(string name) =>
        File.ReadAllText(Path.Combine(Content, "tables", name + ".tsv"));

    public Task<T?> LoadAssetAsync<T>(string assetName) where T : class =>
        Task.FromResult(File.ReadAllBytes(Path.Combine(Content, assetName)) as T);

    public static DataTableComponent Load(IEnumerable<string> names)
    {
        var tables = new DataTableComponent(new GameTables());
        foreach (string name in names)
            tables.LoadDataTableAsync(name, LoadType.Bytes).GetAwaiter().GetResult();
        return tables;
    }
}
