namespace Hexbond.Simulation.Lockstep;

/// <summary>Measures how long a world's systems take to get ready; the simulation itself has no clock.</summary>
public interface ISystemProbe
{
    void Begin(string key);

    /// <summary>Ends the measurement and marks it as slow or heavy above the given limits.</summary>
    void End(string key, int milliseconds, int heap);
}
