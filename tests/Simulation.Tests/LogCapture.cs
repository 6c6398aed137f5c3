using Hexbond.Simulation.Logging;

namespace Hexbond.Simulation.Tests;

/// <summary>
/// Listens to the simulation's log while a test runs. There is one log in a process,
/// so such tests belong to the collection "LogCapture", which runs alone.
/// </summary>
[CollectionDefinition(nameof(LogCapture), DisableParallelization = true)]
public sealed class LogCapture : ISimulationLog, IDisposable
{
    public LogCapture() => SimulationLog.Listener = this;

    public List<string> Lines { get; } = [];

    public void Info(string message) => Lines.Add(message);

    public void Warning(string message) => Lines.Add(message);

    public void Error(string message) => Lines.Add(message);

    public void Dispose() => SimulationLog.Listener = null;
}
