using Hexbond.Simulation.Battle.LineUps;
using Hexbond.Simulation.Battle.Listening;
using Hexbond.Simulation.Battle.Units.Bullets;

namespace Hexbond.Simulation.Battle.Units.Heroes;

/// <summary>
/// A copy of a hero that a buff lets fight for a while. If it falls during the round, it leaves a bullet behind.
/// </summary>
public sealed class GhostHeroEntity : HeroEntity
{
    private const int LifeTime = 8;
    private const int OwnMaterial = 0;

    private readonly List<HeroEntity> _friends = [];

    /// <summary>The row of the bullet that it leaves behind; 0 is none.</summary>
    public int BulletId => Ghost?.BulletId ?? 0;

    private GhostHeroData? Ghost => (CustomData as HeroEntityData)?.Ghost;

    public override Type[] GetEntityComps() => [.. base.GetEntityComps(), typeof(EntityLifeTimerComponent)];

    public override void OnStart()
    {
        base.OnStart();
        GetComponent<EntityLifeTimerComponent>()!.InitConfig(LifeTime);
        if (Ghost is not null)
            SetMaterial(Ghost.Material);
    }

    public override void OnEntityDead()
    {
        SetMaterial(OwnMaterial);
        if (BulletId != 0 && !World.Match.IsRoundEnd)
            LeaveBullet();
        base.OnEntityDead();
    }

    // Only a side that still has a real hero gets the bullet, though another ghost may fire it.
    private void LeaveBullet()
    {
        World.EntitySystem!.FindAllFriend(this, _friends);
        if (_friends.Exists(static friend => friend is not GhostHeroEntity))
            _friends[0].CreateBullet(BulletId, transform.position.ToVector2d());
    }

    private void SetMaterial(int material)
    {
        var materials = GetComponent<EntityPointMaterialCompoment>()!;
        materials.SetEntityMaterial(material, $"{EntityId}");
        materials.SetEntityMaterial(material, $"{EntityId}_Weapon");
    }
}
