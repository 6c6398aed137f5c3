using Hexbond.Simulation.Lockstep;

namespace Hexbond.Simulation.Battle.Units;

/// <summary>What a buff is made from.</summary>
public sealed class BuffTempData : IPoolItem
{
    public void Clear()
    {
    }
}
