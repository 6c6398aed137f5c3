using Hexbond.Rounds;
using Hexbond.Simulation.Battle.Units.Combat;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Properties;
using Hexbond.Simulation.Battle.Units.Skills;
using Hexbond.Simulation.Data;

namespace Hexbond.Simulation.Tests.Battle.Units;

public class SkillTests
{
    /// <summary>Counted from the step in which the attack begins.</summary>
    [Theory]
    [InlineData(300, 800, 1, 3, 8)]
    [InlineData(300, 800, 2, 6, 16)]
    [InlineData(0, 500, 1, 0, 5)]
    [InlineData(300, 200, 1, 3, 3)]
    public void AnAttackFiresAndEndsInTime(int spellTime, int skillTime, int attackSpeed, int fires, int ends)
    {
        var duel = new Duel(Timed(Duel.Attack, spellTime, skillTime));
        var (hero, attack) = (duel.Own, duel.Own.GetComponent<HeroAttackComponent>()!);
        hero.SetProperty(HeroProperty.AttackSpeed, attackSpeed);
        hero.UnitState = UnitStateEnum.Attack;
        attack.AttackTarget = duel.Other;

        var (fired, ended) = (-1, -1);
        for (var step = 0; ended < 0; step++)
        {
            attack.Attack();
            if (fired < 0 && (attack.IsSkillReady || hero.AttackTime == 1))
                fired = step;
            if (hero.UnitState == UnitStateEnum.Idle)
                ended = step;
        }

        Assert.Equal((fires, ends), (fired, ended));
        Assert.Same(duel.Other, hero.HitEntity);
        duel.Wait();
        Assert.Equal(1, duel.Bullets);
    }

    [Fact]
    public void ASkillBreaksOffTheAttackAndSpendsTheMana()
    {
        var duel = new Duel();
        var (attack, skill) =
            (duel.Own.GetComponent<HeroAttackComponent>()!, duel.Own.GetComponent<HeroSkillComponent>()!);
        duel.Own.UnitState = UnitStateEnum.Attack;
        attack.AttackTarget = duel.Other;
        attack.Attack();

        duel.Own.SetProperty(HeroProperty.Mp, 99);
        skill.ReleaseSkillByInput();
        Assert.False(attack.IsSkillReady);

        duel.Own.SetProperty(HeroProperty.Mp, 100);
        skill.ReleaseSkillByInput();
        Assert.True(attack.IsSkillReady);
        Assert.Equal(UnitStateEnum.Skill, duel.Own.UnitState);
        Assert.Equal(0, duel.Own.GetProperty(HeroProperty.Mp));
        while (duel.Own.UnitState == UnitStateEnum.Skill)
            skill.Skill();
        Assert.True(skill.IsSkillReady);
        duel.Wait();
        Assert.Equal(1, duel.Bullets);
    }

    [Fact]
    public void WithoutAnEnemyTheSkillStays()
    {
        var duel = new Duel();
        duel.Other.DoEntityDead();
        duel.Own.SetProperty(HeroProperty.Mp, 100);
        duel.Own.GetComponent<HeroSkillComponent>()!.ReleaseSkillByInput();
        Assert.Equal(100, duel.Own.GetProperty(HeroProperty.Mp));
        Assert.Equal(UnitStateEnum.Move, duel.Own.UnitState);
    }

    [Fact]
    public void ASkillThatGoesOnStopsTheMana()
    {
        var duel = new Duel(GameTables.With("Skill", Duel.Skill, ("IsLoop", "True")));
        duel.Own.SetProperty(HeroProperty.Mp, 100);
        duel.Own.GetComponent<HeroSkillComponent>()!.ReleaseSkillByInput();
        duel.Own.GetComponent<HPComponent>()!.TrueReduceHP(50, null);
        Assert.Equal(0, duel.Own.GetProperty(HeroProperty.Mp));

        duel.Own.GetComponent<HeroSkillComponent>()!.StopSkill();
        Assert.True(duel.Own.GetComponent<MPComponent>()!.CanMp);
    }

    private static DataTableComponent Timed(int skill, int spellTime, int skillTime) =>
        GameTables.With("Skill", skill, ("SpellTime", $"{spellTime}"), ("SkillTime", $"{skillTime}"));
}
