namespace Hexbond.Simulation.Data;

/// <summary>Which table an asset is loaded for. "Hero_Test" is the table "Test" of hero rows.</summary>
public sealed record LoadDataTableInfo(
    Type DataRowType, string DataTableName, string? DataTableNameInType, object? UserData)
{
    public static LoadDataTableInfo Create(Type rowType, string tableName, string? nameInType, object? userData) =>
        new(rowType, tableName, nameInType, userData);
}

/// <summary>How a table is stored: tab-separated text, or packed rows.</summary>
public enum LoadType
{
    Text = 0,
    Bytes = 1,
}
