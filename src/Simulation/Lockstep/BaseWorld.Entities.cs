using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Lockstep;

public abstract partial class BaseWorld
{
    public EntitySystem? EntitySystem => GetSystem<EntitySystem>();

    public IReadOnlyList<HeroEntity> GetAllHeroEntity() => EntitySystem?.GetAllHeroEntity() ?? [];

    /// <summary>Makes an entity, at once or in the next logic step, and returns its id. A failure is logged.</summary>
    public int CreateEntity<T>(
        int entityId, bool runtime, CreatePointData? pointData, EntityCallbacks? callBacks, object? userData)
        where T : BaseEntity, new()
    {
        var entities = EntitySystem ?? throw new InvalidOperationException("This world keeps no entities.");
        return runtime
            ? entities.TryCreateEntity<T>(entityId, userData, pointData: pointData, callbacks: callBacks)
            : entities.QueueEntity<T>(entityId, userData, pointData: pointData, callbacks: callBacks);
    }

    /// <summary>Makes a hero the player's own, and lets the camera follow it.</summary>
    public virtual void BindOptionHeroEntity(HeroEntity heroEntity)
    {
        GetSystem<IBattleCamera>()?.BindTargetEntity(heroEntity);
        ActorId = heroEntity.Id;
    }
}
