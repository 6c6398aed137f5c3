namespace Hexbond.Simulation.Tests.Lockstep;

/// <summary>The same script gives the same hash in every step, whatever else the process has done or does.</summary>
public class DeterminismTests
{
    private const int Steps = 500;

    [Fact]
    public void AWorldStepsTheSameAloneAfterAnotherAndBesideAnother()
    {
        var alone = Run(seed: 1);
        Run(seed: 2);
        AssertSame(alone, Run(seed: 1));

        var beside = new List<int>[4];
        Parallel.For(0, beside.Length, i => beside[i] = Run(seed: 1 + i % 2));
        AssertSame(alone, beside[0]);
        AssertSame(alone, beside[2]);
        Assert.NotEqual(alone, beside[1]);
    }

    [Fact]
    public void TheFirstDifferenceIsNamed()
    {
        var (left, right) = (Populated(seed: 1), Populated(seed: 1));
        Assert.Null(FirstDifference.Find(left, right, 5, world => world.StepOnce()));

        var changed = right.Entities.GetAllEntities()[3];
        changed.transform.localScale = new(1L, 2L, 3L);
        Assert.Equal(
            $"tick 6, entity {changed.Id} (Wanderer), localScale: (4294967296, 4294967296, 4294967296) and (1, 2, 3)",
            FirstDifference.Find(left, right, 5, world => world.StepOnce()));
    }

    private static void AssertSame(List<int> expected, List<int> actual)
    {
        if (expected.SequenceEqual(actual))
            return;
        Assert.Fail(
            FirstDifference.Find(Populated(seed: 1), Populated(seed: 1), Steps, world => world.StepOnce())
            ?? "The runs differ, but not side by side: something outlives its world.");
    }

    private static List<int> Run(int seed)
    {
        var world = Populated(seed);
        var hashes = new List<int>();
        for (var i = 0; i < Steps; i++)
        {
            world.StepOnce();
            hashes.Add(world.HashCode);
        }

        world.OnDispose();
        return hashes;
    }

    private static TestWorld Populated(int seed)
    {
        var world = TestWorld.Running(seed);
        for (var i = 0; i < 20; i++)
            world.Entities.CreateEntity<Wanderer>(i, runtime: false);
        return world;
    }
}
