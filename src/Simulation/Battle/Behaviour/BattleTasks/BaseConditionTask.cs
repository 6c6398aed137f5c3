using Hexbond.Simulation.Battle.Behaviour.Tasks;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks;

/// <summary>A question about units of the battle. The answer is no when the graph runs for nobody.</summary>
public abstract class BaseConditionTask : ConditionTask
{
    protected sealed override bool OnCheck() =>
        Graph.HasEntities() && OnCheck(Graph.GetOwnerEntity()!, Graph.GetCreatorEntity()!);

    /// <param name="owner">The unit that the graph acts for.</param>
    /// <param name="creator">The unit that made the graph run.</param>
    protected abstract bool OnCheck(BaseEntity owner, BaseEntity creator);
}
