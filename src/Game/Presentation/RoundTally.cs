using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Units.Combat;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Skills;
using Hexbond.Simulation.Data.Rows;
using Hexbond.Simulation.Lockstep;
using Hexbond.Simulation.Lockstep.Entities;
using Hexbond.Simulation.Math;

namespace Hexbond.Game.Presentation;

/// <summary>What a round's end no longer shows: who has fallen, and what its loser can learn from it.</summary>
public sealed class RoundTally
{
    private readonly List<(HeroEntity Killer, HeroEntity Hero)> _losses = [];
    private readonly HashSet<int> _fallen = [];

    /// <summary>The logic step in which a hero's mana became full, while it is.</summary>
    private readonly Dictionary<HeroEntity, int> _readySince = [];

    private int _fullHealth;
    private bool _hasWastedSkill;

    /// <summary>How many skills the player's heroes have cast.</summary>
    public int OwnSkills { get; private set; }

    public int OtherSkills { get; private set; }

    /// <summary>Whether the enemy has cast far more, and one of the player's heroes fell without a cast that he had.</summary>
    public bool LacksSkills => _hasWastedSkill && OtherSkills > 0 && OtherSkills >= 1.5 * OwnSkills;

    /// <summary>How many percent of their hit points the enemies had left when the round was decided.</summary>
    public int OtherHealth { get; private set; }

    /// <summary>
    /// The losses to the enemy who has felled most of the player's heroes, alive or as a ghost; null if none has.
    /// </summary>
    public IGrouping<DRHero, (HeroEntity Killer, HeroEntity Hero)>? Nemesis =>
        _losses.GroupBy(loss => loss.Killer.DrHero).MaxBy(Enumerable.Count);

    /// <summary>
    /// Whether one of the player's heroes, by id, has fallen. The winners leave the board too, but after the round.
    /// </summary>
    public bool HasFallen(int heroID) => _fallen.Contains(heroID);

    /// <summary>Called with each hero that a round begins with.</summary>
    internal void Begin(HeroEntity hero)
    {
        _fullHealth = EnemiesOf(hero).Sum(enemy => enemy.GetMaxHp());
        _losses.Clear();
        _fallen.Clear();
        _readySince.Clear();
        (OwnSkills, OtherSkills, _hasWastedSkill, OtherHealth) = (0, 0, false, 100);
    }

    internal void Cast(HeroEntity hero)
    {
        if (hero.IsOwn)
            OwnSkills++;
        else
            OtherSkills++;
    }

    /// <summary>Called at each change, since those of a round's last step count, and those after it don't.</summary>
    internal void ChangeHp(HeroEntity hero)
    {
        if (hero.World.Match.TickExecute)
            OtherHealth = (int)MathF.Ceiling(100f * EnemiesOf(hero).Sum(enemy => enemy.GetCurHp()) / _fullHealth);
    }

    internal void ChangeMp(HeroEntity hero, F64 value)
    {
        if (value < HeroSkillComponent.NeededMp)
            _readySince.Remove(hero);
        else
            _readySince.TryAdd(hero, hero.World.Tick);
    }

    internal void Fall(HeroEntity hero)
    {
        ChangeHp(hero);
        if (!hero.IsOwn || hero is GhostHeroEntity)
            return;
        if (hero.World.Match.TickExecute)
            _fallen.Add(hero.EntityId);

        // The last blow often fills the mana. Only a card that has glowed for a second could have been pressed.
        _hasWastedSkill |= !hero.CanAutoSkill() && hero.GetComponent<HeroSkillComponent>()!.CanReleaseByInput
            && _readySince.TryGetValue(hero, out var since) && hero.World.Tick - since >= LogicStep.PerSecond;
        if (hero.GetComponent<HPComponent>()!.Killer is HeroEntity { IsOwn: false } killer)
            _losses.Add((killer, hero));
    }

    /// <summary>Without ghosts, but with a hero who is just being made.</summary>
    private static IEnumerable<HPComponent> EnemiesOf(HeroEntity hero) =>
        from other in hero.World.GetAllHeroEntity()
        where !other.IsOwn && other is not GhostHeroEntity
            && other.EntityState is EntityState.Summoning or EntityState.Survival
        select other.GetComponent<HPComponent>()!;
}
