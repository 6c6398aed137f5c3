using Hexbond.Simulation.Lockstep;

namespace Hexbond.Simulation.Battle.Units.Properties;

/// <summary>A record with numbers of its own.</summary>
public abstract class NumericalBase : ObservableRecord
{
    public NumericalProperty NumericalProperty { get; } = new();
}
