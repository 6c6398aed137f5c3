using Hexbond.Simulation.Data.Cells;

namespace Hexbond.Simulation.Data;

/// <summary>
/// A row names its columns once; text, packed rows and the packer all read them in that order.
/// What each column is for stands in content/tables/README.md.
/// </summary>
public abstract class ColumnDataRow : DataRowBase
{
    private int _id;

    public sealed override int Id => _id;

    public sealed override bool ParseDataRow(KeystoneSegment<string> row) => ParseDataRow(new TextRowReader(row));

    public sealed override bool ParseDataRow(KeystoneSegment<byte[]> row) => ParseDataRow(new BinaryRowReader(row));

    public bool ParseDataRow(RowReader row)
    {
        try
        {
            _id = row.Int(nameof(Id));
            ReadColumns(row);
            return true;
        }
        catch (Exception exception)
        {
            throw new CellException(Id, row.Column, exception);
        }
    }

    /// <summary>Reads every column after the id.</summary>
    protected abstract void ReadColumns(RowReader row);
}
