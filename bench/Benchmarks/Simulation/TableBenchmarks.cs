using BenchmarkDotNet.Attributes;
using Hexbond.Simulation.Data;

namespace Hexbond.Benchmarks.Simulation;

/// <summary>Loads all ten tables with 2,000 rows each, as the game does at its start.</summary>
[MemoryDiagnoser]
public class TableBenchmarks : IResourceManager
{
    private const int RowCount = 2000;

    private readonly Dictionary<string, byte[]> _assets = ExcelGlobal.DataTableNames.ToDictionary(
        name => $"Art/DataTables/{name}.bytes", MakeTable);

    [Benchmark]
    public int LoadTenTables()
    {
        var tables = new DataTableComponent(this);
        foreach (var name in ExcelGlobal.DataTableNames)
            tables.LoadDataTableAsync(name, LoadType.Bytes).GetAwaiter().GetResult();
        return tables.Count;
    }

    public Task<T?> LoadAssetAsync<T>(string assetName) where T : class => Task.FromResult(_assets[assetName] as T);

    private static byte[] MakeTable(string name)
    {
        var rowType = DataRowClasses.Find(name)!;
        using var table = new MemoryStream();
        for (var id = 1; id <= RowCount; id++)
        {
            using var row = new MemoryStream();
            ((ColumnDataRow)Activator.CreateInstance(rowType)!).ParseDataRow(
                new SampleRowWriter(id, new BinaryWriter(row)));
            table.Write(BitConverter.GetBytes((int)row.Length));
            row.WriteTo(table);
        }

        return table.ToArray();
    }
}
