using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Decorators;

/// <summary>Runs the child only if the answer is yes.</summary>
public sealed class ConditionalEvaluator : AskingNode
{
    private bool _accessed;

    /// <summary>Whether it also asks while the child runs, and breaks it off when the answer is no.</summary>
    public bool IsDynamic { get; set; }

    /// <summary>The result when the answer is no.</summary>
    public CompactStatus ConditionFailReturn { get; set; }

    public override int MaxOutConnections => 1;

    protected override Status OnExecute()
    {
        if (OutConnections is not [var child])
            return Status.Optional;
        Condition?.Enable();
        if (IsDynamic || Status != Status.Running)
            _accessed = Condition is null || Condition.Check();
        if (_accessed)
            return child.Execute();
        if (IsDynamic)
            child.Reset();
        return (Status)ConditionFailReturn;
    }
}
