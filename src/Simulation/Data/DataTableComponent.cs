using Hexbond.Simulation.Logging;

namespace Hexbond.Simulation.Data;

/// <summary>The game's door to its tables. A world is given one; worlds may share it.</summary>
public sealed class DataTableComponent
{
    private readonly DataTableManager _manager = new();

    public DataTableComponent(IResourceManager resourceManager)
    {
        _manager.SetResourceManager(resourceManager);
        var helper = new DefaultDataTableHelper();
        helper.Init(this, resourceManager);
        _manager.SetDataTableHelper(helper);
    }

    public int Count => _manager.Count;

    public DataTableBase[] GetAllDataTables() => _manager.GetAllDataTables();

    public IDataTable<T>? GetDataTable<T>() where T : class, IDataRow => _manager.GetDataTable<T>();

    /// <returns>The row, or null when the table has none with this id.</returns>
    public T? GetDataRow<T>(int id) where T : class, IDataRow => Loaded<T>().GetDataRow(id);

    /// <summary>For rows without which nothing works.</summary>
    public T RequireDataRow<T>(int id) where T : class, IDataRow =>
        GetDataRow<T>(id) ?? throw new KeystoneException($"The table {typeof(T).Name} has no row {id}.");

    /// <returns>The first row that fits, or null.</returns>
    public T? GetDataRow<T>(Predicate<T> condition) where T : class, IDataRow => Loaded<T>().GetDataRow(condition);

    public T[] GetDataRows<T>(Predicate<T> condition) where T : class, IDataRow => Loaded<T>().GetDataRows(condition);

    public T[] GetAllDataRow<T>() where T : class, IDataRow => Loaded<T>().GetAllDataRows();

    public DataTableBase CreateDataTable(Type rowType, string? name, string text) =>
        _manager.CreateDataTable(rowType, name, text);

    public DataTableBase CreateDataTable(Type rowType, string? name, byte[] bytes) =>
        _manager.CreateDataTable(rowType, name, bytes);

    public Task<DataTableBase> CreateDataTableAsync(Type rowType, string? name, byte[] bytes) =>
        _manager.CreateDataTableAsync(rowType, name, bytes);

    public void LoadDataTable(
        Type rowType,
        string tableName,
        string? nameInType,
        string assetName,
        LoadType loadType,
        TaskCompletionSource<object?>? promise,
        object? userData)
    {
        if (Describe(rowType, tableName, nameInType, userData) is { } info)
            _manager.LoadDataTable(assetName, loadType, promise, info);
    }

    public Task LoadDataTable(
        Type rowType, string tableName, string? nameInType, string assetName, LoadType loadType, object? userData) =>
        Describe(rowType, tableName, nameInType, userData) is { } info
            ? _manager.LoadDataTable(assetName, loadType, info)
            : Task.CompletedTask;

    public bool DestroyDataTable<T>() where T : class, IDataRow => _manager.DestroyDataTable<T>();

    public bool DestroyDataTable(Type rowType, string? name) => _manager.DestroyDataTable(rowType, name);

    private IDataTable<T> Loaded<T>() where T : class, IDataRow
    {
        if (GetDataTable<T>() is { } table)
            return table;
        var message = $"没有找到表[{DataRowClasses.GetTableKey(typeof(T), null)}的配置..]";
        SimulationLog.Listener?.Error(message);
        throw new KeystoneException(message);
    }

    /// <returns>Null for a load that is refused; the reason is logged.</returns>
    private static LoadDataTableInfo? Describe(Type? rowType, string tableName, string? nameInType, object? userData)
    {
        if (rowType is not null && !string.IsNullOrEmpty(tableName))
            return LoadDataTableInfo.Create(rowType, tableName, nameInType, userData);
        SimulationLog.Listener?.Error(rowType is null ? "Data row type is invalid." : "Data table name is invalid.");
        return null;
    }
}
