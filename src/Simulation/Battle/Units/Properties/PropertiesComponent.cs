using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Properties;

/// <summary>Keeps the place of a hero's free properties among its abilities; no rule has any yet.</summary>
public sealed class PropertiesComponent : BaseComponent;
