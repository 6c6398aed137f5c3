using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Bullets;

/// <summary>
/// The order of those who come into touch in the same step: bullets first, and then whoever was made last. No two are
/// equal.
/// </summary>
public sealed class TriggerTypeComparer : IComparer<BaseEntity>
{
    public static readonly TriggerTypeComparer Instance = new();

    /// <summary>An insertion sort: it is stable, allocates nothing, and is quick for a handful.</summary>
    public static void Sort(List<BaseEntity> entities)
    {
        for (var i = 1; i < entities.Count; i++)
        {
            for (var j = i; j > 0 && Instance.Compare(entities[j], entities[j - 1]) < 0; j--)
                (entities[j], entities[j - 1]) = (entities[j - 1], entities[j]);
        }
    }

    public int Compare(BaseEntity? x, BaseEntity? y)
    {
        if (x is BulletEntity != y is BulletEntity)
            return x is BulletEntity ? -1 : 1;
        return x!.Id < y!.Id ? -1 : 1;
    }
}
