using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Buffs;

/// <summary>Holds the buffs of a unit.</summary>
public sealed class EntityBuffComponent : BaseComponent;
