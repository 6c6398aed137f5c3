using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.Trees.Decorators;

/// <summary>Does something when the child has failed, or with another mode when it has succeeded.</summary>
public sealed class Monitor : BTDecorator
{
    private Status _decoratorActionStatus = Status.Resting;

    public enum MonitorModes
    {
        Failure = 0,
        Success = 1,
        AnyStatus = 10,
    }

    public enum ReturnStatusMode
    {
        OriginalDecoratedChildStatus = 0,
        NewDecoratorActionStatus = 1,
    }

    /// <summary>The result of the child that it waits for.</summary>
    public MonitorModes MonitorMode { get; set; }

    /// <summary>Whether the child's or the action's result counts.</summary>
    public ReturnStatusMode ReturnMode { get; set; }

    public ActionTask? Action { get; set; }

    public override bool WaitsForFrame => Action is { WaitsForFrame: true };

    protected internal override void OnGraphPaused() => Action?.Pause();

    protected internal override void OnGraphStoped() => Action?.OnGraphStopLogic();

    protected override Status OnExecute(Connection child)
    {
        var status = child.Execute();
        if (Action is not null && status != Status && IsAwaited(status))
        {
            _decoratorActionStatus = Action.Execute();
            if (_decoratorActionStatus == Status.Running)
                return Status.Running;
        }

        var countsAction = ReturnMode == ReturnStatusMode.NewDecoratorActionStatus;
        return countsAction && _decoratorActionStatus != Status.Resting ? _decoratorActionStatus : status;
    }

    protected override void OnReset()
    {
        Action?.EndAction(null);
        _decoratorActionStatus = Status.Resting;
    }

    private bool IsAwaited(Status status) =>
        MonitorMode == MonitorModes.AnyStatus ? status != Status.Running : status == (Status)MonitorMode;
}
