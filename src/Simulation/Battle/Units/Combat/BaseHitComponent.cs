using Hexbond.Simulation.Battle.Units.Bullets;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Combat;

/// <summary>Makes a unit one that bullets can hit.</summary>
public abstract class BaseHitComponent : BaseComponent
{
    /// <summary>The bullet that touched the unit last.</summary>
    public BulletEntity? RecodeHitBulletEntity { get; private set; }

    /// <summary>A bullet's trigger has touched this unit.</summary>
    public void OnEntityHit(BaseEntity attacker)
    {
        RecodeHitBulletEntity = attacker as BulletEntity;
        HarmProcess(attacker);
    }

    public override void Clear() => RecodeHitBulletEntity = null;

    protected abstract void HarmProcess(BaseEntity attacker);
}
