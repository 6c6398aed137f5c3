using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Values;

public sealed class CheckInt : ConditionTask
{
    public BoundParameter<int> ValueA { get; } = new();

    public CompareMethod CheckType { get; set; }

    public BoundParameter<int> ValueB { get; } = new();

    protected override bool OnCheck() => OperationTools.Compare(ValueA.Value, ValueB.Value, CheckType);
}
