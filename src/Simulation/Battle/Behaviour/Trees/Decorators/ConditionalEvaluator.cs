using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Decorators;

/// <summary>Runs the child only if the answer is yes.</summary>
public sealed class ConditionalEvaluator : BTDecorator
{
    private bool _accessed;

    /// <summary>Whether it also asks while the child runs, and breaks it off when the answer is no.</summary>
    public bool IsDynamic { get; set; }

    /// <summary>The result when the answer is no.</summary>
    public CompactStatus ConditionFailReturn { get; set; }

    public ConditionTask? Condition { get; set; }

    public override bool WaitsForFrame => Condition is { WaitsForFrame: true };

    protected override Status OnExecute(Connection child)
    {
        if (Condition is null)
            return child.Execute();
        Condition.Enable();
        if (IsDynamic || Status != Status.Running)
            _accessed = Condition.Check();
        if (_accessed)
            return child.Execute();
        if (IsDynamic)
            child.Reset();
        return (Status)ConditionFailReturn;
    }

    protected override void OnReset() => Condition?.Disable();
}
