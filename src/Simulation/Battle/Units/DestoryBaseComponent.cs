using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units;

/// <summary>Lets others end the entity and remembers why it ended.</summary>
public class DestoryBaseComponent : BaseComponent
{
    public EntityDeadType DeadType { get; private set; }

    public virtual void Destroy(EntityDeadType entityDeadType)
    {
        DeadType = entityDeadType;
        Entity.DoEntityDead();
    }
}

public enum EntityDeadType
{
    Dead = 0,
    Recovery = 1,
}
