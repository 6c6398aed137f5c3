using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Values;

public sealed class CheckBoolean : ConditionTask
{
    public BoundParameter<bool> ValueA { get; } = new();

    public BoundParameter<bool> ValueB { get; } = new(true);

    protected override bool OnCheck() => ValueA.Value == ValueB.Value;
}
