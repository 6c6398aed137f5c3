using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Game.Dormant.Levels.MapItems;

/// <summary>What must hold before an entity may use a map item.</summary>
public class BaseInteractiveCondition
{
    protected InteractiveConditionData? ConditionData { get; private set; }

    protected BaseEntity? Entity { get; private set; }

    public void SetData(InteractiveConditionData? conditionData) => ConditionData = conditionData;

    public void SetEntity(BaseEntity? entity) => Entity = entity;

    public virtual bool Execute() => ConditionData is not null && Entity is not null;
}

/// <summary>A condition as it is authored.</summary>
public sealed record InteractiveConditionData(string TriggerTypeName, string Description, IReadOnlyList<int> Params);
