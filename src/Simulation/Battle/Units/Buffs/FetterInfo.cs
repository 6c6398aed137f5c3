using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Battle.Units.Buffs;

/// <summary>A fetter, and how many heroes of a side have it. The one that more heroes have comes first.</summary>
public readonly record struct FetterInfo(DRFetter Fetter, int FetterCount) : IComparable<FetterInfo>
{
    /// <summary>The level that so many heroes reach, counted from 1; 0 is none.</summary>
    public int CalcFetterLevel()
    {
        var count = FetterCount;
        return Fetter.Heads.FindLastIndex(heads => heads <= count) + 1;
    }

    public int CompareTo(FetterInfo other) => other.FetterCount.CompareTo(FetterCount);
}
