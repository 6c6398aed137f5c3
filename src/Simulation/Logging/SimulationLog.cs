namespace Hexbond.Simulation.Logging;

/// <summary>
/// Where the simulation writes its log. Write through <c>SimulationLog.Listener?.Error($"...")</c>:
/// without a listener the message is then never put together.
/// </summary>
public static class SimulationLog
{
    public static ISimulationLog? Listener { get; set; }
}

/// <summary>Takes what the simulation has to say to the people who run it.</summary>
public interface ISimulationLog
{
    void Info(string message);

    void Warning(string message);

    void Error(string message);
}
