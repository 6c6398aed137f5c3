using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Listening;

/// <summary>Makes the entity seen, from its first moment until it leaves the world.</summary>
public sealed class EntityViewComponent : BaseComponent
{
    public override void OnAwake() => World.Listener.EntityCreated(Entity);

    public override void OnEntityAfterDead()
    {
        base.OnEntityAfterDead();
        World.Listener.EntityRemoved(Entity);
    }

    /// <summary>Who has died already is gone from sight.</summary>
    public override void OnDispose()
    {
        if (Entity.IsSurvival)
            World.Listener.EntityRemoved(Entity);
    }
}
