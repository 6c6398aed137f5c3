using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Game.Presentation;

/// <summary>What the loser of a round can learn from it.</summary>
public sealed class RoundTally
{
    private readonly List<(HeroEntity Attacker, HeroEntity Hero)> _losses = [];
    private (BaseEntity Attacker, BaseEntity Target)? _lastHit;

    /// <summary>How many skills the player's heroes have cast.</summary>
    public int OwnSkills { get; private set; }

    public int OtherSkills { get; private set; }

    /// <summary>The enemy who has felled most of the player's heroes, with those; null if none has.</summary>
    public IGrouping<HeroEntity, HeroEntity>? Nemesis =>
        _losses.GroupBy(loss => loss.Attacker, loss => loss.Hero).MaxBy(Enumerable.Count);

    internal void Begin()
    {
        _losses.Clear();
        (OwnSkills, OtherSkills) = (0, 0);
    }

    internal void Cast(HeroEntity hero)
    {
        if (hero.IsOwn)
            OwnSkills++;
        else
            OtherSkills++;
    }

    internal void Hit(BaseEntity attacker, BaseEntity target) => _lastHit = (attacker, target);

    /// <summary>A hero falls while it is hit, so the last hit felled it.</summary>
    internal void Fall(HeroEntity hero)
    {
        if (hero is { IsOwn: true } and not GhostHeroEntity
            && _lastHit is (HeroEntity attacker, var target) && target == hero && attacker.Faction != hero.Faction)
        {
            _losses.Add((attacker, hero));
        }
    }
}
