using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Events;

/// <summary>Sets a variable until the next frame.</summary>
public sealed class TriggerBoolean : ActionTask
{
    public BoundParameter<bool> Variable { get; } = new();

    public override bool WaitsForFrame => true;

    protected override void OnExecute()
    {
        if (Variable.Value)
        {
            EndAction();
            return;
        }

        Variable.Value = true;
        Graph.Ticker.CallNextFrame(TakeBack);
    }

    protected override void OnStop(bool interrupted)
    {
        Graph.Ticker.CancelCall(TakeBack);
        if (interrupted)
            Variable.Value = false;
    }

    private void TakeBack()
    {
        Variable.Value = false;
        EndAction();
    }
}
