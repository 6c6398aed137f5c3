using Hexbond.Simulation.Battle.Listening;

namespace Hexbond.Simulation.Battle.Units.Bullets;

/// <summary>Shows the bullet's body, which is an effect.</summary>
public sealed class BulletRebornComponent : BaseBornComponent
{
    /// <summary>The effect's id, or 0 if the bullet has no body.</summary>
    public int EffectEntityId { get; private set; }

    protected override void PlayBornEffect() => EffectEntityId =
        Entity.GetComponent<EffectComponent>()!.CreateEffect(GetEntity<BulletEntity>()!.DrBulletData.SelfSfx);
}
