using Hexbond.Rounds;

namespace Hexbond.Simulation.Tests.Battle;

public class BalanceTests(ITestOutputHelper output)
{
    private const int Rounds = 2000;

    /// <summary>The table of all heroes is in the output of the test.</summary>
    [Fact]
    public void NoHeroDecidesARoundAlone()
    {
        var rates = WinRate.Measure(Rounds);
        output.WriteLine(string.Join('\n', rates));
        Assert.All(rates, rate => Assert.InRange(rate.Percent, 35, 65));
    }
}
