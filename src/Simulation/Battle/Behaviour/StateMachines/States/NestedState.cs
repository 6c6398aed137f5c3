namespace Hexbond.Simulation.Battle.Behaviour.StateMachines.States;

/// <summary>Runs another graph while the machine is in the state.</summary>
public abstract class NestedState : FSMState
{
    public enum ExitModes
    {
        StopAndRestart = 0,
        PauseAndResume = 1,
    }

    /// <summary>Whether the graph starts anew when the machine comes back, or goes on.</summary>
    public ExitModes ExitMode { get; set; }

    protected override void OnEnter()
    {
        Nested!.Start(Graph);
        if (Nested.Current is null)
            Finish(success: false);
    }

    protected override void OnExit()
    {
        if (ExitMode == ExitModes.PauseAndResume)
            Nested!.Pause();
        else
            Nested!.Stop();
    }
}
