using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Lists;

public sealed class ListIsEmpty : ConditionTask
{
    public ListParameter TargetList { get; } = new();

    protected override bool OnCheck() => TargetList.Value.Count == 0;
}
