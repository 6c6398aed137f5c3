namespace Hexbond.Simulation.Lockstep.Entities;

/// <summary>What the creator of an entity wants to hear about it.</summary>
/// <param name="created">Called when everything has started, while the entity is still in Summoning.</param>
/// <param name="dead">Called first of all when the entity dies.</param>
public sealed class EntityCallbacks(Action<BaseEntity>? created, Action<BaseEntity>? dead = null)
{
    public void OnStart(BaseEntity entity) => created?.Invoke(entity);

    public void OnDead(BaseEntity entity) => dead?.Invoke(entity);
}
