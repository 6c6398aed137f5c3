namespace Hexbond.Simulation.Data;

/// <summary>The list of tables.</summary>
public static class ExcelGlobal
{
    /// <summary>The game's tables, in the order in which they are loaded.</summary>
    public static readonly IReadOnlyList<string> DataTableNames = [.. DataRowClasses.TableNames];
}
