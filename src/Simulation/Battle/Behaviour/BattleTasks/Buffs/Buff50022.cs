using Hexbond.Simulation.Battle.Units.Properties;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Buffs;

/// <summary>Strengthens a hero's first attacks.</summary>
public sealed class Buff50022 : BaseHeroBuffAction
{
    /// <summary>The number of these attacks.</summary>
    public int ExecuteTime { get; set; }

    protected override void OnHeroBegin() =>
        Hero.RaiseAndFillProperty(HeroProperty.AttackAD, BuffLevelResult.Value);

    protected override void OnUpdate()
    {
        if (Hero.AttackTime < ExecuteTime)
            return;

        // Takes back only what it gave, since other buffs may have changed the attack meanwhile.
        Hero.RaiseAndFillProperty(HeroProperty.AttackAD, -BuffLevelResult.Value);
        EndAction();
    }
}
