using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees;

/// <summary>Succeeds when the answer is yes, and fails when it is no.</summary>
public sealed class ConditionNode : AskingNode
{
    public override string Name => Condition?.GetType().Name ?? base.Name;

    public override int MaxOutConnections => 0;

    protected override Status OnExecute()
    {
        if (Condition is null)
            return Status.Optional;
        Condition.Enable();
        return Condition.Check() ? Status.Success : Status.Failure;
    }
}
