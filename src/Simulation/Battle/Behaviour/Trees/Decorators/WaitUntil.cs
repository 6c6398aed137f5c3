using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Decorators;

/// <summary>Waits until the answer has been yes once, and then runs the child, if it has one.</summary>
public sealed class WaitUntil : BTNode
{
    private bool _accessed;

    public ConditionTask? Condition { get; set; }

    public override bool WaitsForFrame => Condition is { WaitsForFrame: true };

    public override int MaxOutConnections => 1;

    protected override Status OnExecute()
    {
        Condition?.Enable();
        _accessed = _accessed || Condition is null || Condition.Check();
        if (!_accessed)
            return Status.Running;
        return OutConnections.Count == 0 ? Status.Success : OutConnections[0].Execute();
    }

    protected override void OnReset()
    {
        _accessed = false;
        Condition?.Disable();
    }
}
