using Hexbond.Simulation.Data.Rows;
using Hexbond.Simulation.Lockstep;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Buffs;

/// <summary>What a buff is made from.</summary>
public sealed class BuffTempData : IPoolItem
{
    /// <summary>The unit that gives the buff.</summary>
    public BaseEntity Start { get; set; } = null!;

    /// <summary>The unit that gets it.</summary>
    public BaseEntity Target { get; set; } = null!;

    public DRBuff BuffConfig { get; set; } = null!;

    public int Layer { get; set; }

    /// <summary>Which of the buff's values applies, counted from 0.</summary>
    public int Level { get; set; }

    public void Clear()
    {
        Start = null!;
        Target = null!;
        BuffConfig = null!;
    }
}
