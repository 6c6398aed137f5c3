using Hexbond.Rounds;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Units.Properties;
using Hexbond.Simulation.Battle.Units.Skills;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Tests.Battle;

public class BalanceTests(ITestOutputHelper output)
{
    private const int Rounds = 2000;
    private const int RoundsOfEachFetter = 100;

    public static TheoryData<int> Fetters => [.. GameTables.Shared.GetAllDataRow<DRFetter>().Select(row => row.Id)];

    /// <summary>The table of all heroes is in the output of the test.</summary>
    [Fact]
    public void NoHeroDecidesARoundAlone()
    {
        var rates = WinRate.Measure(Rounds);
        output.WriteLine(string.Join('\n', rates));
        Assert.All(rates, rate => Assert.InRange(rate.Percent, 35, 65));
    }

    /// <summary>
    /// A skill is all that a player does in a fight, so there must be enough of them, and not all at once.
    /// </summary>
    [Fact]
    public void RoundsAreLively()
    {
        var pace = RoundPace.Measure(Rounds / 4);
        output.WriteLine($"{pace}");
        Assert.InRange(pace.Casts, 1.4, 3);
        Assert.InRange(pace.FirstCast, 4, 9);
        Assert.InRange(pace.Together, 0, 0.35);
        Assert.InRange(pace.ReadySpread, 4, 15);
        Assert.InRange(pace.Length, 15, 30);
    }

    [Fact]
    public void TheTutorialsFirstSkillIsReadyLongBeforeAnyOther()
    {
        var world = new RoundWorld(GameSetup.New(seed: 1));
        world.Round.Begin([20004, 20007], [20008, 20013]);
        var heroes = world.GetAllHeroEntity();
        while (heroes.All(hero => hero.GetProperty(HeroProperty.Mp) < HeroSkillComponent.NeededMp))
            world.Step();
        Assert.Equal(20007, Assert.Single(heroes, hero => hero.GetProperty(HeroProperty.Mp) > 50).EntityId);
    }

    [Theory]
    [MemberData(nameof(Fetters))]
    public void AFullFetterHelpsButDoesNotDecide(int fetter)
    {
        var percent = FetterRate.Measure(fetter, size: 5, RoundsOfEachFetter);
        output.WriteLine($"{fetter}: {percent} %");
        Assert.InRange(percent, 65, 92);
    }
}
