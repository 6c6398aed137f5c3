using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Bullets;

/// <summary>
/// The order of those who come into touch in the same step: bullets first, and then whoever was made last. No two are
/// equal.
/// </summary>
public sealed class TriggerTypeComparer : IComparer<BaseEntity>
{
    public static readonly TriggerTypeComparer Instance = new();

    public int Compare(BaseEntity? x, BaseEntity? y)
    {
        if (x is BulletEntity != y is BulletEntity)
            return x is BulletEntity ? -1 : 1;
        return x!.Id < y!.Id ? -1 : 1;
    }
}
