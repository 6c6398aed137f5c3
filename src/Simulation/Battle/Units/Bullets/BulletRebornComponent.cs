using Hexbond.Simulation.Battle.Listening;

namespace Hexbond.Simulation.Battle.Units.Bullets;

/// <summary>Shows the bullet's body, which is an effect.</summary>
public sealed class BulletRebornComponent : BulletComponentBase
{
    /// <summary>The effect's id, or 0 if the bullet has no body.</summary>
    public int EffectEntityId { get; private set; }

    public override void OnStart() =>
        EffectEntityId = Bullet.GetComponent<EffectComponent>()!.CreateEffect(BulletData.SelfSfx);
}
