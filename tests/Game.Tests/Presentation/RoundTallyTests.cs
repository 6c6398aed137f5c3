using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Units;
using Hexbond.Simulation.Battle.Units.Combat;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Skills;
using Hexbond.Simulation.Battle.Units.Teams;

namespace Hexbond.Game.Tests.Presentation;

public sealed class RoundTallyTests
{
    [Theory]
    [InlineData(FactionEnum.Player)]
    [InlineData(FactionEnum.Opponent)]
    public void ItKnowsWhoCastHowOftenAndWhoFelledWhom(FactionEnum self)
    {
        using var watcher = new Watcher();
        var world = watcher.Begin([1206, 20012], [1219, 20013], self: self);
        world.Round.IsAutoSkill = false;
        HeroEntity[] heroes = [.. world.GetAllHeroEntity()];
        var fullHealth = heroes[..2].Sum(hero => hero.GetComponent<HPComponent>()!.GetMaxHp());
        world.Round.CreateHeroByBuff(heroes[1].GetHeroTilePos()!, heroes[0].EntityId, 1, heroes[0], bulletId: 0);
        heroes[1].GetComponent<DestoryBaseComponent>()!.Destroy(EntityDeadType.Dead); // nobody's deed
        var poisoned = heroes[3].GetComponent<HPComponent>()!;
        poisoned.APReduceHP(poisoned.GetMaxHp(), world.GetAllHeroEntity()[^1]); // his ghost's deeds are his
        var skill = heroes[0].GetComponent<HeroSkillComponent>()!;
        var casts = 0;
        while (world.Round.Loser == FactionEnum.None)
        {
            if (skill.CanReleaseByInput)
            {
                skill.ReleaseSkillByInput();
                casts++;
            }

            watcher.Play(world, 1);
            watcher.View.IsCatchingUp = !watcher.View.IsCatchingUp; // what isn't shown counts, too
        }

        var tally = watcher.View.Tally;
        Assert.InRange(casts, 1, 10);
        Assert.Equal(self == FactionEnum.Player ? (casts, 0) : (0, casts), (tally.OwnSkills, tally.OtherSkills));
        Assert.Equal(FactionEnum.Opponent, world.Round.Loser);
        if (self == world.Round.Loser)
        {
            var health = heroes[0].GetComponent<HPComponent>()!.GetCurHp();
            Assert.InRange(tally.OtherHealth, 100 * health / fullHealth, 100 * health / fullHealth + 1);
        }

        Assert.Same(self == world.Round.Loser ? heroes[0].DrHero : null, tally.Nemesis?.Key);
        Assert.Equal(
            self == world.Round.Loser ? [heroes[3], heroes[2]] : [], tally.Nemesis?.Select(loss => loss.Hero) ?? []);

        world.Round.Begin([1206, 20012], [1219, 20013]);
        Assert.Equal((0, 0, null), (tally.OwnSkills, tally.OtherSkills, tally.Nemesis));
    }

    [Theory]
    [InlineData(FactionEnum.Player)]
    [InlineData(FactionEnum.Opponent)]
    public void UnhurtEnemiesHaveAllTheirHealthLeft(FactionEnum self)
    {
        using var watcher = new Watcher();
        var world = watcher.Begin([1206, 20012], [1219, 20013], self: self);
        HeroEntity[] heroes = [.. world.GetAllHeroEntity()];
        var enemy = heroes.First(hero => !hero.IsOwn);
        world.Round.CreateHeroByBuff(enemy.GetHeroTilePos()!, enemy.EntityId, 1000, enemy, bulletId: 0);
        foreach (var hero in heroes.Where(hero => hero.IsOwn))
            hero.DoEntityDead();
        Assert.Equal(100, watcher.View.Tally.OtherHealth);

        // In the same step they can fall, too.
        foreach (var health in heroes.Where(hero => !hero.IsOwn).Select(hero => hero.GetComponent<HPComponent>()!))
            health.APReduceHP(health.GetMaxHp(), heroes[0]);
        Assert.Equal(0, watcher.View.Tally.OtherHealth);
    }

    [Theory]
    [InlineData(0, false, false)]
    [InlineData(9, false, false)]
    [InlineData(10, false, true)]
    [InlineData(10, true, false)]
    public void OnlyASkillThatCouldHaveBeenCastIsMissed(int readySteps, bool isAuto, bool isMissed)
    {
        using var watcher = new Watcher();
        var world = watcher.Begin([1206, 20012], [1219, 20013]);
        world.Round.IsAutoSkill = false;
        HeroEntity[] heroes = [.. world.GetAllHeroEntity()];
        foreach (var hero in heroes)
            hero.GetComponent<MPComponent>()!.ChangeMP(HeroSkillComponent.NeededMp);
        heroes.First(hero => !hero.IsOwn).GetComponent<HeroSkillComponent>()!.ReleaseSkillByInput();
        watcher.Play(world, readySteps);
        world.Round.IsAutoSkill = isAuto;
        foreach (var hero in heroes.Where(hero => hero.IsOwn))
            hero.DoEntityDead();

        Assert.Equal(isMissed, watcher.View.Tally.LacksSkills);
    }
}
