using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Values;

public sealed class StringContains : ConditionTask
{
    public BoundParameter<string> TargetString { get; } = new("");

    public BoundParameter<string> CheckString { get; } = new("");

    protected override bool OnCheck() => TargetString.Value.Contains(CheckString.Value, StringComparison.Ordinal);
}
