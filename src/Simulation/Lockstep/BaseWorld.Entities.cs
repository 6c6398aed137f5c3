using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Lockstep;

public abstract partial class BaseWorld
{
    public EntitySystem? EntitySystem => GetWorldSystem<EntitySystem>();

    /// <summary>Whether each entity that is waited for is there, by a key of its own.</summary>
    protected internal OrderedDictionary<string, bool> LoadedFlag { get; } = [];

    /// <summary>A world that wants to wait for its entities sets this; it ends when every load flag is set.</summary>
    protected TaskCompletionSource? EntityCreateAsync { get; set; }

    private EntitySystem Entities =>
        EntitySystem ?? throw new InvalidOperationException("This world keeps no entities.");

    /// <summary>Asks for an entity, which the next logic step makes, and returns its id.</summary>
    public int CreateEntity<T>(int entityId, object? userData) where T : BaseEntity, new() =>
        Entities.CreateEntity<T>(entityId, runtime: false, userData);

    /// <summary>Makes an entity at once and returns its id. A failure is logged.</summary>
    public int CreateEntity<T>(
        int entityId, CreatePointData? pointData, EntityCallbacks? callBacks, object? userData, int level)
        where T : BaseEntity, new() =>
        Entities.CreateEntity<T>(entityId, runtime: true, userData, parent: null, pointData, callBacks, level);

    /// <summary>Makes an entity, at once or in the next logic step, and returns its id. A failure is logged.</summary>
    public int CreateEntity<T>(
        int entityId, bool runtime, CreatePointData? pointData, EntityCallbacks? callBacks, object? userData)
        where T : BaseEntity, new() =>
        Entities.CreateEntity<T>(entityId, runtime, userData, parent: null, pointData, callBacks);

    /// <summary>An entity that is waited for dies.</summary>
    public virtual void OnEntityDead(BaseEntity entity)
    {
    }

    public void CheckLoadFinish()
    {
        if (!LoadedFlag.ContainsValue(false))
            EntityCreateAsync?.TrySetResult();
    }
}
