using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Buffs;

/// <summary>Where a battle's buffs come from. In a world without it nobody gets any.</summary>
public interface IBuffSystem
{
    /// <summary>Returns the id of the buff's entity, or -1 if there is no such buff or the target can't hold it.</summary>
    int CreateBuff(int buffConfigId, BaseEntity start, BaseEntity target, int layer, int level);
}
