using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Heroes;

/// <summary>An ability that only heroes have.</summary>
public abstract class HeroComponent : BaseComponent
{
    protected HeroEntity Hero => (HeroEntity)Entity;
}
