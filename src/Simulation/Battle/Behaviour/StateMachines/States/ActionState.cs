using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Battle.Behaviour.StateMachines.States;

/// <summary>Does one thing, and is done with it.</summary>
public sealed class ActionState : FSMState
{
    public ActionTask? Action { get; set; }

    /// <summary>Whether it does the thing again and again, and so is never done by itself.</summary>
    public bool RepeatStateActions { get; set; }

    public override bool WaitsForFrame => base.WaitsForFrame || Action is { WaitsForFrame: true };

    protected internal override void OnGraphPaused() => Action?.Pause();

    protected internal override void OnGraphStoped() => Action?.OnGraphStopLogic();

    protected override void OnEnter() => OnUpdate();

    protected override void OnUpdate()
    {
        var status = Action?.Execute() ?? Status.Success;
        if (!RepeatStateActions)
            SetStatus(status);
    }

    protected override void OnExit() => Action?.EndAction(null);
}
