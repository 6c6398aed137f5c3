using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Properties;

/// <summary>Works on one key of an entity, and ends at once. It fails if there is no such entity.</summary>
public abstract class BasePropertyAction : BaseActionTask
{
    public BoundParameter<int> TargetId { get; } = new();

    public BoundParameter<string> PropertyKey { get; } = new("");

    protected sealed override void OnBegin() => EndAction(FindEntity(TargetId.Value) is { } target && Apply(target));

    /// <returns>Whether the task succeeds.</returns>
    protected abstract bool Apply(BaseEntity targetEntity);
}
