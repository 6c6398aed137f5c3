namespace Hexbond.Simulation.Data;

/// <summary>Knows how tables are stored: makes a table of a loaded asset, and finds the rows in it.</summary>
public interface IDataTableHelper
{
    bool LoadDataTable(object asset, LoadType loadType, LoadDataTableInfo info);

    IEnumerable<KeystoneSegment<string>> GetDataRowSegments(string text);

    IEnumerable<KeystoneSegment<byte[]>> GetDataRowSegments(byte[] bytes);
}
