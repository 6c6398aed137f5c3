namespace Hexbond.Simulation.Logging;

/// <summary>
/// Where the simulation writes its log. Write through <c>SimulationLog.Listener?.Error($"...")</c>:
/// without a listener the message is then never put together.
/// </summary>
public static class SimulationLog
{
    public static ISimulationLog? Listener { get; set; }
}
