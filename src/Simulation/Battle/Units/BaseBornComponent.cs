using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units;

/// <summary>Does what belongs to an entity's birth when it starts: first buffs, then a tree, then an effect.</summary>
public abstract class BaseBornComponent : BaseComponent
{
    public override void OnStart()
    {
        CreateBornBuff();
        PlayBornTree();
        PlayBornEffect();
    }

    protected virtual void CreateBornBuff()
    {
    }

    protected virtual void PlayBornTree()
    {
    }

    protected virtual void PlayBornEffect()
    {
    }
}
