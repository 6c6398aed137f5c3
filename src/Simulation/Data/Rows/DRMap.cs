using Hexbond.Simulation.Data.Cells;
using Hexbond.Simulation.Math;

namespace Hexbond.Simulation.Data.Rows;

/// <summary>A map and its scene. InitPos has no effect.</summary>
public sealed class DRMap : ColumnDataRow
{
    public int MapId { get; private set; }
    public string Name { get; private set; } = "";
    public string SceneName { get; private set; } = "";
    public List<F64> InitPos { get; private set; } = [];

    protected override void ReadColumns(RowReader row)
    {
        MapId = row.Int(nameof(MapId));
        Name = row.Text(nameof(Name));
        SceneName = row.Text(nameof(SceneName));
        InitPos = row.Fixeds(nameof(InitPos));
    }
}
