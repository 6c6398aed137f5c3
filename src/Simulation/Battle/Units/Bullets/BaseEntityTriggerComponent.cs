using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Bullets;

/// <summary>Decides what happens to those that come into touch with the entity.</summary>
public abstract class BaseEntityTriggerComponent : BaseComponent
{
    public abstract void OnEntityEnter(BaseEntity baseEntity);

    public abstract void OnEntityExit(BaseEntity baseEntity);
}
