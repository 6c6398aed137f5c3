using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Units.Buffs;
using Hexbond.Simulation.Data.Rows;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Levels;

/// <summary>Reads the level at which a unit holds a buff, and the buff's value at this level.</summary>
public abstract class BuffLevelAction : BaseActionTask
{
    public BoundParameter<DRBuff?> BuffData { get; } = new();

    /// <summary>How strong the buff is at its level.</summary>
    public BoundParameter<int> BuffLevelResult { get; } = new();

    /// <summary>Counted from 0.</summary>
    public BoundParameter<int> LevelResult { get; } = new();

    /// <summary>The task fails without a buff, and when its row has no value for the level.</summary>
    protected void Read(BaseEntity? holder, int buffConfigId)
    {
        var level = holder?.GetComponent<EntityBuffComponent>()?.GetBuffLevel(buffConfigId) ?? 0;
        if (BuffData.Value?.ValueAt(level) is not { } value)
        {
            EndAction(false);
            return;
        }

        LevelResult.Value = level;
        BuffLevelResult.Value = value;
        EndAction();
    }
}
