using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Combat;

/// <summary>Counts the hits on the unit that it is attached to. Whoever wants to know puts it on.</summary>
public sealed class HitStatisticsComponent : BaseComponent
{
    private int _hitTimes;
    private BaseEntity? _attacker;

    public int GetHitTimes() => _hitTimes;

    /// <summary>Who hit the unit last.</summary>
    public BaseEntity? GetAttacker() => _attacker;

    public void OnHit() => _hitTimes++;

    public void RecodeAttacker(BaseEntity? attacker) => _attacker = attacker;

    /// <summary>Counts from 0 again, and still knows the last attacker.</summary>
    public void Reset() => _hitTimes = 0;

    public void ClearAttacker() => _attacker = null;

    public override void Clear()
    {
        Reset();
        ClearAttacker();
    }
}
