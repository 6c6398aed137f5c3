using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.StateMachines.States;

/// <summary>Does something beside the machine's states as soon as a condition holds.</summary>
public sealed class ConcurrentState : ConcurrentNode
{
    private bool _accessed;

    public ConditionTask? Condition { get; set; }

    public ActionTask? Action { get; set; }

    /// <summary>Whether it does it again the next time that the condition holds.</summary>
    public bool RepeatStateActions { get; set; }

    public override bool WaitsForFrame => Condition is { WaitsForFrame: true } || Action is { WaitsForFrame: true };

    public override int MaxOutConnections => 0;

    protected internal override void OnGraphStarted() => Condition?.Enable();

    protected internal override void OnGraphPaused() => Action?.Pause();

    protected internal override void OnGraphStoped() => Action?.OnGraphStopLogic();

    protected override Status OnExecute()
    {
        if (Status is not (Status.Running or Status.Resting))
            return Status;
        _accessed |= Condition?.Check() ?? true;
        if (!_accessed || Action?.Execute() == Status.Running)
            return Status.Running;
        _accessed = false;
        return RepeatStateActions ? Status.Running : Status.Success;
    }

    protected override void OnReset()
    {
        Condition?.Disable();
        Action?.EndAction(null);
    }
}
