using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Lists;

public sealed class ListIsEmpty : ConditionTask
{
    public BoundParameter<List<BaseEntity>> TargetList { get; } = new([]);

    protected override bool OnCheck() => TargetList.Value.Count == 0;
}
