using Google.Protobuf;
using Hexbond.Game.Dormant.Sheets.Format;

namespace Hexbond.Game.Dormant.Sheets;

/// <summary>A whole sheet as it is stored: one protobuf record without header, whose field 1 are the rows.</summary>
public abstract class BaseList
{
    /// <summary>Creates or replaces the file. It is not touched unless all rows could be encoded.</summary>
    public void Export(string outFile)
    {
        RecordWriter writer = new();
        Write(writer);
        File.WriteAllBytes(outFile, writer.TakeBytes());
    }

    /// <exception cref="SheetException">The bytes are no sheet of this class.</exception>
    internal abstract void Read(byte[] bytes);

    private protected abstract void Write(RecordWriter writer);
}

/// <summary>The base of the generated list classes.</summary>
public abstract class BaseList<TRow> : BaseList where TRow : BaseExcel, new()
{
    private const int ItemsField = 1;

    /// <summary>The rows in stored order.</summary>
    public List<TRow> Items = [];

    internal override void Read(byte[] bytes)
    {
        try
        {
            for (RecordReader reader = new(new CodedInputStream(bytes)); reader.MoveNext();)
            {
                if (reader.Field != ItemsField)
                {
                    reader.Skip();
                    continue;
                }

                TRow row = new();
                row.Read(reader.ReadNested());
                Items.Add(row);
            }
        }
        catch (Exception exception) when (exception is InvalidProtocolBufferException or InvalidDataException)
        {
            throw new SheetException(typeof(TRow).Name, Items.Count + 1, exception.Message, exception);
        }
    }

    private protected override void Write(RecordWriter writer)
    {
        foreach (var row in Items)
            writer.WriteRecord(ItemsField, row, static (nested, row) => row.Write(nested));
    }
}
