namespace Hexbond.Simulation.Data;

/// <summary>A table whose row class is chosen while the game runs.</summary>
public abstract class DataTableBase(string? name)
{
    public string Name { get; } = name ?? "";

    public abstract Type Type { get; }

    public abstract int Count { get; }

    internal string Key => DataRowClasses.GetTableKey(Type, Name);

    internal abstract bool AddDataRow(KeystoneSegment<string> row);

    internal abstract bool AddDataRow(KeystoneSegment<byte[]> row);

    internal abstract void Shutdown();
}
