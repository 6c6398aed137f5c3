using Hexbond.Rounds;
using Hexbond.Simulation.Battle.Units.Teams;

namespace Hexbond.Simulation.Tests.Battle;

public class RoundTests
{
    [Fact]
    public void Try()
    {
        for (var seed = 0; seed < 10; seed++)
        {
            var world = new RoundWorld(seed);
            world.Round.Begin([1206, 1207, 1206, 1207, 1206], [1207, 1206, 1206, 1207, 1207]);
            var steps = 0;
            while (world.Round.Loser == FactionEnum.None && steps < 1000)
            {
                world.Step();
                steps++;
            }

            Console.WriteLine($"{seed} {world.Round.Loser} {steps} {world.HashCode}");
        }
    }
}
