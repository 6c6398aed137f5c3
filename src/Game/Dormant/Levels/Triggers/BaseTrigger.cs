using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Game.Dormant.Levels.Triggers;

/// <summary>
/// Fires when a hero enters or leaves its <see cref="TriggerArea"/>. It waits first, and counts then.
/// </summary>
public abstract class BaseTrigger : CountedTrigger
{
    public AreaTriggerType TriggerType { get; set; }

    /// <summary>In seconds of real time.</summary>
    public int DelayTime { get; set; }

    /// <summary>The hero that entered last, until one leaves.</summary>
    public BaseEntity? TriggerEntity { get; private set; }

    public void SetTriggerCount(int count) => ExecuteTime = count;

    public int GetTriggerCount() => ExecuteTime;

    public void OnTrigger(AreaTriggerType type, BaseEntity? entity)
    {
        TriggerEntity = type == AreaTriggerType.Enter ? entity : null;
        if (type == TriggerType)
            ExecuteDelay();
    }

    public void ExecuteDelay() => After(DelayTime, Execute);

    public override void Execute()
    {
        if (TryCount())
            DoExecute();
    }

    public virtual Task<bool> DoExecuteWaitResult() => Task.FromResult(true);

    protected override void DoExecute()
    {
    }
}

public enum AreaTriggerType
{
    Enter = 0,
    Exit = 1,
}
