using Hexbond.Engine.Graphics;
using Hexbond.Game.Presentation.Figures;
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
        var shooter = bullet.DrBulletData.IsSkill ? null : FigureFactory.LookOf(Host, bullet.OwnerEntity);
        if (shooter is not null)
            WeaponSounds.Attack(Host, shooter);
        if (Owner.Get<MeshView>() is { } arrow)
            arrow.Enabled = shooter?.Clips == "Bow";
    }
}
