using Hexbond.Engine.Graphics;
using Hexbond.Game.Presentation.Figures;
using Hexbond.Simulation.Battle.Units.Bullets;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Game.Presentation.Views;

/// <summary>What a bullet's effects hang on. Only an archer's attack has a body of its own.</summary>
public sealed class BulletView : EntityView
{
    /// <summary>Null for a skill's bullet, which no weapon makes.</summary>
    private FigureLook? Shooter =>
        Entity is BulletEntity { DrBulletData.IsSkill: false } bullet
            ? FigureFactory.LookOf(Host, bullet.OwnerEntity)
            : null;

    public override void OnInit(BaseEntity entity)
    {
        base.OnInit(entity);
        if (Owner.Get<MeshView>() is { } arrow)
            arrow.Enabled = Shooter?.Clips == "Bow";
    }

    public void PlayLaunchSound()
    {
        if (Shooter is { } shooter)
            WeaponSounds.Attack(Host, shooter);
    }
}
