using Hexbond.Engine.Graphics;
using Hexbond.Simulation.Battle.Units.Bullets;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Game.Presentation.Views;

/// <summary>What a bullet's effects hang on. Only an archer's attack has a body of its own.</summary>
public sealed class BulletView : EntityView
{
    public override void OnInit(BaseEntity entity)
    {
        base.OnInit(entity);
        var bullet = (BulletEntity)entity;
        var shooter = bullet.DrBulletData.IsSkill ? null : bullet.OwnerEntity.GetView<HeroEntityView>();
        shooter?.SoundAttack();
        if (Owner.Get<MeshView>() is { } arrow)
            arrow.Enabled = shooter?.Look.Clips == "Bow";
    }
}
