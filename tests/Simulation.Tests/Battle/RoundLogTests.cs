using Hexbond.Rounds;

namespace Hexbond.Simulation.Tests.Battle;

/// <summary>A task that breaks down only leaves a line in the log: the fight goes on without it.</summary>
[Collection(nameof(LogCapture))]
public class RoundLogTests
{
    [Fact]
    public void NothingBreaksDownInARound()
    {
        using var log = new LogCapture();
        for (var seed = 0; seed < 200; seed++)
            SampleRound.Random(seed).Play();
        Assert.Equal([], log.Lines);
    }
}
