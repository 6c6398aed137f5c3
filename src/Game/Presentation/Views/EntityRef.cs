using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Game.Presentation.Views;

/// <summary>
/// A weak reference to an entity. A bullet's object serves another bullet when it has died, so the id is kept too.
/// </summary>
internal readonly struct EntityRef(BaseEntity? entity)
{
    private readonly int _id = entity?.Id ?? 0;

    /// <summary>Null once the entity has died.</summary>
    public BaseEntity? Entity =>
        entity is { EntityState: EntityState.Summoning or EntityState.Survival } && entity.Id == _id ? entity : null;
}
