using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Values;

public sealed class CheckString : ConditionTask
{
    public BoundParameter<string> ValueA { get; } = new("");

    public BoundParameter<string> ValueB { get; } = new("");

    protected override bool OnCheck() => ValueA.Value == ValueB.Value;
}
