using Hexbond.Simulation.Battle.Units.Heroes;

namespace Hexbond.Simulation.Battle.Units.Skills;

/// <summary>Strikes one attack each time the hero has come within reach of an enemy.</summary>
public sealed class HeroAttackComponent() : HeroActionComponent(place: 0)
{
    /// <summary>Whom the next attack is for. Every attack takes a new one.</summary>
    public HeroEntity? AttackTarget { get; set; }

    /// <summary>In tiles.</summary>
    public int Range => Action.Range;

    public bool CanReleaseAttack => IsSkillReady;

    /// <summary>One logic step of a hero that attacks.</summary>
    public void Attack()
    {
        TickTimers();
        TickAttack();
    }

    /// <summary>Begins the attack on the target that was handed over. Without an attack the hero is idle.</summary>
    public void TickAttack()
    {
        if (AttackTarget is not null && CanReleaseAttack)
            Action.ReleaseSkill(AttackTarget);
        if (IsSkillReady)
            Hero.UnitState = UnitStateEnum.Idle;
        AttackTarget = null;
    }

    public void StopAttack() => Stop(UnitStateEnum.Attack);

    public override void Clear()
    {
        base.Clear();
        AttackTarget = null;
    }
}
