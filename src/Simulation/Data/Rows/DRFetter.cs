using Hexbond.Simulation.Data.Cells;

namespace Hexbond.Simulation.Data.Rows;

/// <summary>A banner: how many heroes its levels need, and the buffs that it gives them.</summary>
public sealed class DRFetter : ColumnDataRow
{
    public int FetterDesID1 { get; private set; }
    public string FetterName { get; private set; } = "";
    /// <summary>The number of heroes that each level needs.</summary>
    public List<int> Heads { get; private set; } = [];
    public int EffectID { get; private set; }
    public List<int> Buffs { get; private set; } = [];
    /// <summary>The text of its type.</summary>
    public int FetterDesID2 { get; private set; }
    public string Type { get; private set; } = "";
    /// <summary>The parameters of all levels, as many for each as there are titles.</summary>
    public List<string> ParamList { get; private set; } = [];
    /// <summary>The titles of the parameters, with commas between them.</summary>
    public int FetterDesID3 { get; private set; }
    public List<string> Title { get; private set; } = [];
    public int FetterDesID4 { get; private set; }
    public string SimpleDes { get; private set; } = "";
    public int FetterDesID5 { get; private set; }
    public string Des { get; private set; } = "";

    protected override void ReadColumns(RowReader row)
    {
        FetterDesID1 = row.Int(nameof(FetterDesID1));
        FetterName = row.Text(nameof(FetterName));
        Heads = row.Ints(nameof(Heads));
        EffectID = row.Int(nameof(EffectID));
        Buffs = row.Ints(nameof(Buffs));
        FetterDesID2 = row.Int(nameof(FetterDesID2));
        Type = row.Text(nameof(Type));
        ParamList = row.Texts(nameof(ParamList));
        FetterDesID3 = row.Int(nameof(FetterDesID3));
        Title = row.Texts(nameof(Title));
        FetterDesID4 = row.Int(nameof(FetterDesID4));
        SimpleDes = row.Text(nameof(SimpleDes));
        FetterDesID5 = row.Int(nameof(FetterDesID5));
        Des = row.Text(nameof(Des));
    }
}
