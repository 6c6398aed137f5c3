using Hexbond.Simulation.Logging;

namespace Hexbond.Simulation.Data;

/// <summary>
/// A row that refuses each format for which it brings no parser. The game's own rows are
/// <see cref="ColumnDataRow"/>s, which read both.
/// </summary>
public abstract class DataRowBase : IDataRow
{
    public abstract int Id { get; }

    public virtual bool ParseDataRow(KeystoneSegment<string> row) => Refuse("string");

    public virtual bool ParseDataRow(KeystoneSegment<byte[]> row) => Refuse("byte[]");

    private static bool Refuse(string format)
    {
        SimulationLog.Listener?.Warning($"Not implemented ParseDataRow(KeystoneSegment<{format}>)");
        return false;
    }
}
