namespace Hexbond.Simulation.Lockstep.Entities;

/// <summary>What the creator of an entity wants to hear about it.</summary>
public sealed class EntityCallbacks(
    Action<BaseEntity>? created, Action<BaseEntity>? dead = null, Action<BaseEntity>? ready = null)
{
    /// <summary>Called when everything has started, while the entity is still in Summoning.</summary>
    public Action<BaseEntity>? EntityCreatedCallback => created;

    /// <summary>Called first of all when the entity dies.</summary>
    public Action<BaseEntity>? EntityDeadCallback => dead;

    /// <summary>For kinds of entity that get ready later than they start. The registry never calls it.</summary>
    public Action<BaseEntity>? EntityReadyCallback => ready;

    public void OnAwake(BaseEntity entity) => created?.Invoke(entity);

    public void OnStart(BaseEntity entity) => created?.Invoke(entity);
}
