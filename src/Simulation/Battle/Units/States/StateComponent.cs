using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.States;

/// <summary>Marks units that bullets can hit. What holds a hero back is in <see cref="NewStateComponent"/>.</summary>
public sealed class StateComponent : BaseComponent;
