using Hexbond.Rounds;

namespace Hexbond.Simulation.Tests.Battle;

/// <summary>A task that breaks down only leaves a line in the log: the fight goes on without it.</summary>
[Collection(nameof(LogCapture))]
public sealed class RoundLogTests : IDisposable
{
    private readonly LogCapture _log = new();

    [Fact]
    public void NothingBreaksDownInARound()
    {
        for (var seed = 0; seed < 200; seed++)
            SampleRound.Random(seed).Play();
        Assert.Equal([], _log.Lines);
    }

    public void Dispose() => _log.Dispose();
}
