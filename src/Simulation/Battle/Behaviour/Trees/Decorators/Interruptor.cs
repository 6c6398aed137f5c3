using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Decorators;

/// <summary>Breaks the child off and fails as soon as the answer is yes.</summary>
public sealed class Interruptor : BTDecorator
{
    public ConditionTask? Condition { get; set; }

    public override bool WaitsForFrame => Condition is { WaitsForFrame: true };

    protected override Status OnExecute(Connection child)
    {
        Condition?.Enable();
        if (Condition is null || !Condition.Check())
            return child.Execute();
        if (child.Status == Status.Running)
            child.Reset();
        return Status.Failure;
    }

    protected override void OnReset() => Condition?.Disable();
}
