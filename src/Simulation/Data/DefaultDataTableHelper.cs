using System.Buffers.Binary;
using Hexbond.Simulation.Logging;

namespace Hexbond.Simulation.Data;

/// <summary>Reads tab-separated text, a line a row, and packed rows, each behind its length.</summary>
public sealed class DefaultDataTableHelper(DataTableComponent component) : IDataTableHelper
{
    private const int LengthSize = sizeof(int);

    public bool LoadDataTable(object asset, LoadType loadType, LoadDataTableInfo info)
    {
        switch (loadType, asset)
        {
            case (LoadType.Bytes, byte[] bytes):
                component.CreateDataTable(info.DataRowType, info.DataTableNameInType, bytes);
                return true;
            case (LoadType.Text, string text):
                component.CreateDataTable(info.DataRowType, info.DataTableNameInType, text);
                return true;
            case (LoadType.Bytes or LoadType.Text, _):
                SimulationLog.Listener?.Warning($"Data table asset '{info.DataTableName}' is invalid.");
                return false;
            default:
                SimulationLog.Listener?.Warning("Unknown load type.");
                return false;
        }
    }

    public IEnumerable<KeystoneSegment<string>> GetDataRowSegments(string text)
    {
        for (var start = 0; start < text.Length;)
        {
            var length = text.AsSpan(start).IndexOfAny('\r', '\n');
            if (length < 0)
                length = text.Length - start;
            if (length > 0 && text[start] != '#')
                yield return new KeystoneSegment<string>(text, start, length);
            start += length + 1;
        }
    }

    public IEnumerable<KeystoneSegment<byte[]>> GetDataRowSegments(byte[] bytes)
    {
        for (var start = 0; start < bytes.Length;)
        {
            if (bytes.Length - start < LengthSize)
                throw new KeystoneException("Length is invalid.");
            var length = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(start));
            start += LengthSize;
            yield return new KeystoneSegment<byte[]>(bytes, start, length);
            // A length that runs past the end fails when its row is read.
            start += int.Min(length, bytes.Length - start);
        }
    }
}
