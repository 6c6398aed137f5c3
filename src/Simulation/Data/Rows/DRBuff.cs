using Hexbond.Simulation.Data.Cells;

namespace Hexbond.Simulation.Data.Rows;

/// <summary>A buff: its tree, how long it lasts and how strong it is.</summary>
public sealed class DRBuff : ColumnDataRow
{
    public int BehaviorTreeId { get; private set; }
    public int MaxLayer { get; private set; }
    /// <summary>In seconds, if the buff's tree asks for them.</summary>
    public int Duration { get; private set; }
    public bool IsLayerChangedRefreshTimer { get; private set; }
    public int BuffAPValue { get; private set; }
    /// <summary>The strength at each level.</summary>
    public List<int> ParamList { get; private set; } = [];
    public int EffectID { get; private set; }

    /// <summary>The strength at a level counted from 0, or null if there is no such level.</summary>
    public int? ValueAt(int level) => level >= 0 && level < ParamList.Count ? ParamList[level] : null;

    protected override void ReadColumns(RowReader row)
    {
        BehaviorTreeId = row.Int(nameof(BehaviorTreeId));
        MaxLayer = row.Int(nameof(MaxLayer));
        Duration = row.Int(nameof(Duration));
        IsLayerChangedRefreshTimer = row.Bool(nameof(IsLayerChangedRefreshTimer));
        BuffAPValue = row.Int(nameof(BuffAPValue));
        ParamList = row.Ints(nameof(ParamList));
        EffectID = row.Int(nameof(EffectID));
    }
}
