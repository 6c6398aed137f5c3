using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Buffs;

/// <summary>Holds the buffs of a unit. They end when it dies.</summary>
public sealed class EntityBuffComponent : BaseComponent
{
    private readonly List<BaseBuffEntity> _buffs = [];

    /// <summary>The buff with this row of the table; of two that came in the same step, the one that was made first.</summary>
    public BaseBuffEntity? GetBuffEntity(int buffConfigId)
    {
        foreach (var buff in _buffs)
        {
            if (buff.BuffConfig.Id == buffConfigId)
                return buff;
        }

        return null;
    }

    /// <summary>The level of a buff, counted from 0, which is also the answer when the unit does not have it.</summary>
    public int GetBuffLevel(int buffConfigId) => GetBuffEntity(buffConfigId)?.BuffLevel ?? 0;

    public void AddBuff(BaseBuffEntity buff) => _buffs.Add(buff);

    public void RemoveBuff(BaseBuffEntity buff) => _buffs.Remove(buff);

    public override void OnEntityDead()
    {
        base.OnEntityDead();
        while (_buffs.Count > 0)
            _buffs[0].End();
    }

    public override void Clear() => _buffs.Clear();
}
