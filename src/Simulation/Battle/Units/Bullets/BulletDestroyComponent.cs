using Hexbond.Simulation.Battle.Listening;

namespace Hexbond.Simulation.Battle.Units.Bullets;

/// <summary>Ends the bullet with an effect that tells whether it has spent its hits.</summary>
public sealed class BulletDestroyComponent : DestoryBaseComponent
{
    public override void Destroy(EntityDeadType entityDeadType)
    {
        var bullet = (BulletEntity)Entity;
        var isSpent = bullet.GetComponent<BulletEntityTriggerComponent>()!.TriggerCount == 0;
        var effect = isSpent ? bullet.DrBulletData.HitDestoryEffect : bullet.DrBulletData.DestroySfx;
        bullet.GetComponent<EffectComponent>()!.CreateEffect(effect);
        base.Destroy(entityDeadType);
    }
}
