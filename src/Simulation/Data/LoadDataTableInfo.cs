namespace Hexbond.Simulation.Data;

/// <summary>Which table an asset is loaded for. "Hero_Test" is the table "Test" of hero rows.</summary>
public sealed record LoadDataTableInfo(
    Type DataRowType, string DataTableName, string? DataTableNameInType, object? UserData);
