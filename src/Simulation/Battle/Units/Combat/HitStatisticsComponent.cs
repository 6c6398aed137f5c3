using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Combat;

/// <summary>Counts the hits on the unit that it is attached to. Whoever wants to know puts it on.</summary>
public sealed class HitStatisticsComponent : BaseComponent
{
    public int HitTimes { get; private set; }

    /// <summary>Who hit the unit last.</summary>
    public BaseEntity? Attacker { get; private set; }

    public void OnHit(BaseEntity? attacker)
    {
        HitTimes++;
        RecodeAttacker(attacker);
    }

    public void RecodeAttacker(BaseEntity? attacker) => Attacker = attacker;

    /// <summary>Counts from 0 again, and still knows the last attacker.</summary>
    public void Reset() => HitTimes = 0;

    public void ClearAttacker() => Attacker = null;

    public override void Clear()
    {
        Reset();
        ClearAttacker();
    }
}
