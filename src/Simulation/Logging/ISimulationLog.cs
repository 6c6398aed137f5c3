namespace Hexbond.Simulation.Logging;

/// <summary>Takes what the simulation has to say to the people who run it.</summary>
public interface ISimulationLog
{
    void Info(string message);

    void Warning(string message);

    void Error(string message);
}
