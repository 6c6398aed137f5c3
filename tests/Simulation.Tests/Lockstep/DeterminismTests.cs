namespace Hexbond.Simulation.Tests.Lockstep;

/// <summary>The same script gives the same hash in every step, whatever else the process has done or does.</summary>
public class DeterminismTests
{
    private const int Steps = 500;

    [Fact]
    public void AWorldStepsTheSameAfterAndBesideAnother()
    {
        var alone = Run(seed: 1);
        Run(seed: 2);
        var after = Run(seed: 1);
        Assert.Equal(alone, after);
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
            world.Entities.QueueEntity<Wanderer>(i);
        return world;
    }
}
