using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.StateMachines.States;

/// <summary>Does one thing at first, one again and again, and one when the machine leaves it.</summary>
public sealed class SuperActionState : FSMState
{
    private bool _enterActionFinished;

    public ActionTask? EnterAction { get; set; }

    /// <summary>Without it the state is done after the first thing.</summary>
    public ActionTask? UpdateAction { get; set; }

    /// <summary>It gets a single update.</summary>
    public ActionTask? ExitAction { get; set; }

    public override bool WaitsForFrame =>
        base.WaitsForFrame
        || EnterAction is { WaitsForFrame: true }
        || UpdateAction is { WaitsForFrame: true }
        || ExitAction is { WaitsForFrame: true };

    protected internal override void OnGraphPaused()
    {
        EnterAction?.Pause();
        UpdateAction?.Pause();
    }

    protected internal override void OnGraphStoped()
    {
        EnterAction?.OnGraphStopLogic();
        UpdateAction?.OnGraphStopLogic();
        ExitAction?.OnGraphStopLogic();
    }

    protected override void OnEnter()
    {
        _enterActionFinished = false;
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        if (!_enterActionFinished)
        {
            var status = EnterAction?.Execute() ?? Status.Success;
            _enterActionFinished = status != Status.Running;
            if (UpdateAction is null)
                SetStatus(status);
        }

        UpdateAction?.Execute();
    }

    protected override void OnExit()
    {
        EnterAction?.EndAction(null);
        UpdateAction?.EndAction(null);
        ExitAction?.Execute();
        ExitAction?.EndAction(null);
    }
}
