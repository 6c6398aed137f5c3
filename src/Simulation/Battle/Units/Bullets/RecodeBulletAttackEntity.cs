using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Bullets;

/// <summary>Remembers which heroes the bullet has hit.</summary>
public sealed class RecodeBulletAttackEntity : BaseComponent
{
    private readonly List<int> _attackEntities = [];

    public IReadOnlyList<int> GetAttackEntities() => _attackEntities;

    public void CreateAttackEntity(BaseEntity entity)
    {
        if (entity is HeroEntity && !_attackEntities.Contains(entity.Id))
            _attackEntities.Add(entity.Id);
    }

    public override void Clear() => _attackEntities.Clear();
}
