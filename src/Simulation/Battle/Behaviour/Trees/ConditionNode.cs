using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.Trees;

/// <summary>Succeeds when the answer is yes, and fails when it is no.</summary>
public sealed class ConditionNode : BTNode
{
    public ConditionTask? Condition { get; set; }

    public override bool WaitsForFrame => Condition is { WaitsForFrame: true };

    public override int MaxOutConnections => 0;

    protected override Status OnExecute()
    {
        if (Condition is null)
            return Status.Optional;
        Condition.Enable();
        return Condition.Check() ? Status.Success : Status.Failure;
    }

    protected override void OnReset() => Condition?.Disable();
}
