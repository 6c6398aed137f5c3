using Hexbond.Simulation.Battle.Units.Heroes;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Buffs;

/// <summary>A buff that only heroes can have; it ends at once when another unit holds it.</summary>
public abstract class BaseHeroBuffAction : BaseBuffAction
{
    protected HeroEntity Hero => (HeroEntity)OwnerEntity;

    protected sealed override void OnBegin()
    {
        if (OwnerEntity is HeroEntity)
            OnHeroBegin();
        else
            EndAction();
    }

    /// <summary>The task starts, and a hero holds the buff.</summary>
    protected abstract void OnHeroBegin();
}
