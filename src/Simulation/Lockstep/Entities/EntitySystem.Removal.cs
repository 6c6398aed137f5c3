namespace Hexbond.Simulation.Lockstep.Entities;

public sealed partial class EntitySystem
{
    // Those that others may still ask something serve again only in another world.
    private readonly List<BaseEntity> _fallen = [];

    /// <summary>Releases a dead entity in the next logic step.</summary>
    public void DoEntityDestroy(BaseEntity entity)
    {
        // One that was revived and died again within a step must still go to the pool only once.
        if (!_cacheRemoveEntities.Contains(entity))
            _cacheRemoveEntities.Add(entity);
    }

    /// <summary>Kills the entity, or cancels the request for it if it is not made yet.</summary>
    public void DoEntityDestroy(int entityId)
    {
        if (GetEntity(entityId) is { } entity)
            entity.DoEntityDead();
        else if (!_entityCreateDatas.Cancel(entityId))
            _asyncCreateDatas.Cancel(entityId);
    }

    /// <summary>Removes everything. The entities that come next get the ids and places of a new world.</summary>
    public void Reset()
    {
        // A release may make an entity, which has to go as well.
        do
        {
            for (var i = 0; i < _allExecuteEntityList.Count; i++)
            {
                // Only the living die; one that is still being summoned or reborn just goes.
                _allExecuteEntityList[i].DoEntityDead();
                DoEntityDestroy(_allExecuteEntityList[i]);
            }

            ReleaseDeadEntity();
        }
        while (_isRunning && _allExecuteEntityList.Count > 0);

        _entityCreateDatas.Clear();
        _entities.Clear();
        _serialId = 0;
    }

    private void ReleaseDeadEntity()
    {
        // One that dies with another's release follows at once.
        while (_isRunning && _cacheRemoveEntities.Count > 0)
        {
            var entity = _cacheRemoveEntities[^1];
            _cacheRemoveEntities.RemoveAt(_cacheRemoveEntities.Count - 1);
            Unregister(entity);
            entity.OnEntityDead();
            if (entity.IsReusable)
                TypedPool.Release(entity);
            else
                _fallen.Add(entity);
        }
    }
}
