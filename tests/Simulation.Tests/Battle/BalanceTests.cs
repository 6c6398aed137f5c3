using Hexbond.Rounds;
using Hexbond.Simulation.Battle.Rounds;
using Hexbond.Simulation.Battle.Units.Buffs;
using Hexbond.Simulation.Battle.Units.Teams;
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

    /// <summary>The same five heroes fight on both sides, but only one side has its fetters.</summary>
    [Theory]
    [MemberData(nameof(Fetters))]
    public void AFullFetterHelpsButDoesNotDecide(int fetter)
    {
        int[] heroes = [.. GameTables.Shared.GetAllDataRow<DRHero>()
            .Where(row => row.Fetter.Contains(fetter)).Take(5).Select(row => row.Id)];
        var wins = Enumerable.Range(0, RoundsOfEachFetter).AsParallel().Count(seed => IsWonByFetters(seed, heroes));
        output.WriteLine($"{fetter}: {wins}");
        Assert.InRange(wins, 60, 97);
    }

    // The sides take turns, since one of them always has the first blow.
    private static bool IsWonByFetters(int seed, int[] heroes)
    {
        var world = new RoundWorld(GameSetup.New(seed));
        var (helped, other) = seed % 2 == 0
            ? (FactionEnum.Player, FactionEnum.Opponent)
            : (FactionEnum.Opponent, FactionEnum.Player);
        world.Round.Place(heroes, helped);
        world.GetSystem<BuffSystem>()!.SetRoundFetter();
        world.Round.Place(heroes, other);
        world.Round.TickExecute = true;
        while (world.Round.Loser == FactionEnum.None)
            world.Step();
        return world.Round.Loser == other;
    }
}
