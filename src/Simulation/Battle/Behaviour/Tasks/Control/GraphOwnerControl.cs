namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Control;

/// <summary>Stops or pauses a run, or lets it go on.</summary>
public sealed class GraphOwnerControl : ActionTask
{
    public enum ControlModes
    {
        StartBehaviour = 0,
        StopBehaviour = 1,
        PauseBehaviour = 2,
    }

    public ControlModes Control { get; set; }

    /// <summary>Whether a start takes until the run has ended.</summary>
    public bool WaitActionFinish { get; set; } = true;

    protected override void OnExecute()
    {
        if (Agent?.Graph is not { } graph)
        {
            EndAction(false);
            return;
        }

        if (Control == ControlModes.StartBehaviour)
        {
            graph.Resume();
            return;
        }

        EndAction();
        if (Control == ControlModes.StopBehaviour)
            graph.Stop(success: true);
        else
            graph.Pause();
    }

    protected override void OnUpdate()
    {
        if (!WaitActionFinish || Agent is null)
            EndAction();
    }
}
