using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.Trees;

/// <summary>A node that goes by a condition.</summary>
public abstract class AskingNode : BTNode
{
    public ConditionTask? Condition { get; set; }

    public override bool WaitsForFrame => Condition is { WaitsForFrame: true };

    protected internal override void OnGraphStoped() => Condition?.OnGraphStopLogic();

    protected override void OnReset() => Condition?.Disable();
}
