using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Units;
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
        var world = watcher.Begin([1206, 20012], [1219, 20013]);
        (world.Round.SelfFaction, world.Round.IsAutoSkill) = (self, false);
        HeroEntity[] heroes = [.. world.GetAllHeroEntity()];
        foreach (var index in new[] { 1, 3 })
            heroes[index].GetComponent<DestoryBaseComponent>()!.Destroy(EntityDeadType.Dead); // nobody's deed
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
        }

        var tally = watcher.View.Tally;
        Assert.InRange(casts, 1, 10);
        Assert.Equal(self == FactionEnum.Player ? (casts, 0) : (0, casts), (tally.OwnSkills, tally.OtherSkills));
        var (winner, loser) = world.Round.Loser == FactionEnum.Player ? (heroes[2], heroes[0]) : (heroes[0], heroes[2]);
        Assert.Same(self == world.Round.Loser ? winner : null, tally.Nemesis?.Key);
        Assert.Equal(self == world.Round.Loser ? [loser] : [], tally.Nemesis?.ToArray() ?? []);

        world.Round.Begin([1206, 20012], [1219, 20013]);
        Assert.Equal((0, 0, null), (tally.OwnSkills, tally.OtherSkills, tally.Nemesis));
    }
}
