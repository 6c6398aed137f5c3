using Hexbond.Simulation.Logging;

namespace Hexbond.Simulation.Lockstep.Entities;

public sealed partial class EntitySystem
{
    private readonly CreationQueue _entityCreateDatas = new();
    private readonly CreationQueue _asyncCreateDatas = new();
    private int _serialId;
    private int _asyncEntityId;

    /// <summary>
    /// Asks for an entity and returns the id that it has or will have. A failure is logged, and the id leads nowhere.
    /// </summary>
    /// <param name="runtime">
    /// Whether it is made at once. Otherwise the next logic step makes it, and serves the last request first.
    /// </param>
    public int CreateEntity<T>(
        int entityId,
        bool runtime,
        object? userData = null,
        BaseEntity? parent = null,
        CreatePointData? pointData = null,
        EntityCallbacks? callbacks = null,
        int level = 1)
        where T : BaseEntity, new()
    {
        var id = NextId<T>();
        var request = Request<T>(id, entityId, userData, parent, pointData, callbacks, level);
        if (runtime)
        {
            DoCreateEntity(request);
            ReleaseWithoutPoint(request);
        }
        else
        {
            (IsOnlySeen<T>() ? _asyncCreateDatas : _entityCreateDatas).Add(request);
        }

        return id;
    }

    /// <summary>
    /// Makes an entity at once: it is registered and awake when the call returns. A failure throws. Its id counts down
    /// whatever it is, so a world with units must not make effects this way.
    /// </summary>
    public T CreateEntity<T>(
        int entityId,
        object? userData = null,
        BaseEntity? parent = null,
        CreatePointData? pointData = null,
        EntityCallbacks? callbacks = null,
        int level = 1)
        where T : BaseEntity, new() =>
        (T)CreateAtOnce(Request<T>(--_serialId, entityId, userData, parent, pointData, callbacks, level));

    /// <summary>Makes an entity at once, with the id that its scene gives it. An id that is taken throws.</summary>
    public T CreateSceneItemEntity<T>(
        int id, int entityId, CreatePointData? pointData, object? data, EntityCallbacks? callbacks)
        where T : BaseEntity, new() =>
        (T)CreateAtOnce(Request<T>(id, entityId, data, parent: null, pointData, callbacks, level: 1));

    private static bool IsOnlySeen<T>() => typeof(T).IsAssignableTo(typeof(EffectEntity));

    private static EntityCreateData Request<T>(
        int id,
        int entityId,
        object? userData,
        BaseEntity? parent,
        CreatePointData? pointData,
        EntityCallbacks? callbacks,
        int level)
    {
        var request = TypedPool.Acquire<EntityCreateData>();
        request.Id = id;
        request.EntityId = entityId;
        request.EntityType = typeof(T);
        request.Data = userData;
        request.Parent = parent;
        request.PointData = pointData;
        request.Callbacks = callbacks;
        request.Level = level;
        return request;
    }

    // What is only seen counts up from 1, everything else down from -1, so that effects never shift the ids of units.
    private int NextId<T>() => IsOnlySeen<T>() ? ++_asyncEntityId : --_serialId;

    private void CreateQueued(CreationQueue queue)
    {
        queue.StartPass();
        while (queue.TryTakeDue(out var request))
        {
            DoCreateEntity(request);
            TypedPool.Release(request);
        }
    }

    private void DoCreateEntity(EntityCreateData request)
    {
        try
        {
            Create(request);
        }
        catch (Exception exception)
        {
            SimulationLog.Listener?.Error($"{request.EntityType} {request.Id} could not be made. {exception}");
        }
    }

    private BaseEntity CreateAtOnce(EntityCreateData request)
    {
        var entity = Create(request);
        ReleaseWithoutPoint(request);
        return entity;
    }

    // The point stays the caller's, who may give it to further entities.
    private static void ReleaseWithoutPoint(EntityCreateData request)
    {
        request.PointData = null;
        TypedPool.Release(request);
    }

    private BaseEntity Create(EntityCreateData request)
    {
        request.Tick = WorldTick;
        var entity = (BaseEntity)TypedPool.Acquire(request.EntityType);
        try
        {
            entity.World = World;
            entity.OnInit(request);
            Register(entity);
            entity.OnAwake();
            return entity;
        }
        catch
        {
            // Half an entity must not take part in the battle, nor come back from the pool.
            Unregister(entity);
            _cacheRemoveEntities.Remove(entity);
            entity.ChangeEntityState(EntityState.Dead);
            throw;
        }
    }
}
