using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Units.Teams;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Rounds;

/// <summary>Who fights whom, and with which luck.</summary>
public sealed record SampleRound(int Seed, int[] Players, int[] Opponents)
{
    private const int StepLimit = 600;

    private static readonly int[] Sizes = [2, 3, 5];

    /// <summary>Heroes of all kinds; the same seed always gives the same round.</summary>
    public static SampleRound Random(int seed)
    {
        var random = new Random(seed);
        int[] heroes = [.. GameTables.Shared.GetAllDataRow<DRHero>().Select(hero => hero.Id)];
        var size = Sizes[random.Next(Sizes.Length)];
        return new(seed, random.GetItems(heroes, size), random.GetItems(heroes, size));
    }

    public RoundWorld Begin(IBattleListener? listener = null)
    {
        var world = new RoundWorld(GameSetup.New(Seed, listener));
        world.Round.Begin(Players, Opponents);
        return world;
    }

    /// <summary>Fights in a fresh world until a side has nobody left, for a minute at most.</summary>
    /// <param name="listener">Who watches.</param>
    /// <param name="stepped">What is done after each step.</param>
    public RoundResult Play(IBattleListener? listener = null, Action? stepped = null)
    {
        var world = Begin(listener);
        var checksum = 0;
        while (world.Round.Loser == FactionEnum.None && world.Tick < StepLimit)
        {
            world.Step();
            checksum = BattleChecksum.Fold(checksum, world);
            stepped?.Invoke();
        }

        var result = new RoundResult(world.Round.Loser, world.Tick, checksum);
        world.OnDispose();
        return result;
    }
}
