namespace Hexbond.Simulation.Data;

/// <summary>One row of a table. It is filled once, by one of its parsers, and never changes after that.</summary>
public interface IDataRow
{
    int Id { get; }

    bool ParseDataRow(KeystoneSegment<string> row);

    bool ParseDataRow(KeystoneSegment<byte[]> row);
}
