namespace Hexbond.Simulation.Data;

/// <summary>Knows how tables are stored: makes a table of a loaded asset, and finds the rows in it.</summary>
public interface IDataTableHelper
{
    /// <returns>False for a request that is refused; the reason is logged. A damaged table throws.</returns>
    bool LoadDataTable(object? asset, LoadType loadType, LoadDataTableInfo info);

    /// <inheritdoc cref="LoadDataTable"/>
    Task<bool> LoadDataTableAsync(object? asset, LoadType loadType, LoadDataTableInfo info);

    IEnumerable<KeystoneSegment<string>> GetDataRowSegments(string text);

    IEnumerable<KeystoneSegment<byte[]>> GetDataRowSegments(byte[] bytes);
}
