using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Listening;

/// <summary>Says that the entity's model has named places, on which effects can sit.</summary>
public sealed class EntityPointComponent : BaseComponent;
