using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Logging;

namespace Hexbond.Simulation.Battle.Behaviour.Tasks.Debugging;

/// <summary>Writes a text to the log, as a warning: the game drops what is less.</summary>
public sealed class DebugLogText : ActionTask
{
    public BoundParameter<string> Log { get; } = new("");

    protected override void OnExecute()
    {
        SimulationLog.Listener?.Warning($"{Graph.Name}: {Log.Value}");
        EndAction();
    }
}
