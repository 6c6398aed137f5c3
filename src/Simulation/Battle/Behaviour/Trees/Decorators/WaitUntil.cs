using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Decorators;

/// <summary>Waits until the answer has been yes once, and then runs the child, if it has one.</summary>
public sealed class WaitUntil : AskingNode
{
    private bool _accessed;

    public override int MaxOutConnections => 1;

    protected override Status OnExecute()
    {
        Condition?.Enable();
        _accessed = _accessed || Condition is null || Condition.Check();
        if (!_accessed)
            return Status.Running;
        return OutConnections is [var child] ? child.Execute() : Status.Success;
    }

    protected override void OnReset()
    {
        base.OnReset();
        _accessed = false;
    }
}
