using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Combat;

/// <summary>Keeps the place of a hero's memory for hits among its abilities; no rule asks for any yet.</summary>
public sealed class RecodeEntityHitDataComponent : BaseComponent;
