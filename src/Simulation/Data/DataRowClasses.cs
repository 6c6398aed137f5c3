using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Data;

/// <summary>The row classes of the game's ten tables, and the keys under which their tables are filed.</summary>
public static class DataRowClasses
{
    private const string Prefix = "Game.";

    private static readonly Type[] All =
    [
        typeof(DRSkill), typeof(DRBuff), typeof(DRHero), typeof(DRFetter), typeof(DRMap),
        typeof(DREffectData), typeof(DRBulletData), typeof(DRTacticData), typeof(DRDrawCard), typeof(DRLocal),
    ];

    /// <summary>Finds a row class by its full name, such as "Game.DRHero".</summary>
    public static Type? Find(string fullName) => Array.Find(All, rowType => Prefix + rowType.Name == fullName);

    internal static string GetTableKey(Type rowType, string? tableName)
    {
        if (rowType is null)
            throw new KeystoneException("Data row type is invalid.");
        if (!typeof(IDataRow).IsAssignableFrom(rowType))
            throw new KeystoneException($"Data row type '{rowType.FullName}' is invalid.");
        string key = Prefix + rowType.Name;
        return string.IsNullOrEmpty(tableName) ? key : $"{key}.{tableName}";
    }

    internal static DataTableBase CreateTable(Type rowType, string? tableName) =>
        (DataTableBase)Activator.CreateInstance(typeof(DataTable<>).MakeGenericType(rowType), tableName)!;
}
