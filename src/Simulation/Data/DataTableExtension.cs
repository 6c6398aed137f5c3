using Hexbond.Simulation.Logging;

namespace Hexbond.Simulation.Data;

/// <summary>Loads and drops tables by their names, and reads the cells that hold several values.</summary>
public static partial class DataTableExtension
{
    public const char DataSplitSeparators = '\t';
    public const char DataTrimSeparators = '"';
    private const string DATA_TABLE_PREFIX_NAME = "Game.DR";

    public static void LoadDataTable(
        this DataTableComponent component,
        string tableName,
        LoadType loadType,
        TaskCompletionSource<object?>? promise,
        object? userData = null)
    {
        if (Resolve(tableName) is not var (rowType, nameInType))
            return;
        var asset = GetDataTableAsset(tableName, loadType);
        component.LoadDataTable(rowType, tableName, nameInType, asset, loadType, promise, userData);
    }

    /// <returns>A task that is complete when the table is there, or when its name was refused.</returns>
    public static Task LoadDataTableAsync(
        this DataTableComponent component, string tableName, LoadType loadType, object? userData = null) =>
        Resolve(tableName) is var (rowType, nameInType)
            ? component.LoadDataTable(
                rowType, tableName, nameInType, GetDataTableAsset(tableName, loadType), loadType, userData)
            : Task.CompletedTask;

    public static void DestroyDataTable(this DataTableComponent component, string tableName)
    {
        if (Resolve(tableName) is var (rowType, nameInType))
            component.DestroyDataTable(rowType, nameInType);
    }

    public static string GetDataTableAsset(string tableName, LoadType loadType) =>
        $"Art/DataTables/{tableName}.{(loadType == LoadType.Text ? "txt" : "bytes")}";

    private static (Type RowType, string? NameInType)? Resolve(string tableName)
    {
        var parts = string.IsNullOrEmpty(tableName) ? [] : tableName.Split('_');
        if (parts.Length is 0 or > 2)
        {
            SimulationLog.Listener?.Warning("Data table name is invalid.");
            return null;
        }

        if (DataRowClasses.Find(parts[0]) is { } rowType)
            return (rowType, parts.ElementAtOrDefault(1));
        SimulationLog.Listener?.Warning(
            $"Can not get data row type with class name '{DATA_TABLE_PREFIX_NAME}{parts[0]}'.");
        return null;
    }
}
