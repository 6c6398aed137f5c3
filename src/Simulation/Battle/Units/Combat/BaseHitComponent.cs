using Hexbond.Simulation.Battle.Units.Bullets;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Combat;

/// <summary>Makes a unit one that bullets can hit.</summary>
public abstract class BaseHitComponent : BaseComponent
{
    private int _hitBulletId;

    /// <summary>The bullet that touched the unit last, until it has gone and its object serves another.</summary>
    public BulletEntity? RecodeHitBulletEntity => World.EntitySystem!.GetEntity(_hitBulletId) as BulletEntity;

    /// <summary>A bullet's trigger has touched this unit.</summary>
    public void OnEntityHit(BaseEntity attacker)
    {
        _hitBulletId = attacker.Id;
        HarmProcess(attacker);
    }

    public override void Clear() => _hitBulletId = 0;

    protected abstract void HarmProcess(BaseEntity attacker);
}
