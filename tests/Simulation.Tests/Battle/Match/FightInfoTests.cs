using Hexbond.Simulation.Battle.Match;
using Hexbond.Simulation.Battle.Units.Teams;

namespace Hexbond.Simulation.Tests.Battle.Match;

public class FightInfoTests
{
    private readonly FightInfo _info = new(new(uid: 11, seatId: 1, false), new(uid: 22, seatId: 2, false));

    [Theory]
    [InlineData(1, 2, 1)]
    [InlineData(1, 1, 0)]
    [InlineData(1, 3, 0)] // a ghost is among the survivors
    [InlineData(2, 3, 2)]
    [InlineData(2, 2, 0)]
    [InlineData(3, 5, 4)]
    [InlineData(3, 0, 0)]
    public void TheWinnerScoresItsSurvivorsAndABonusForLosingNobody(int round, int survivors, int bonus)
    {
        _info.RoundCount = round;
        _info.SetVictoryInfoByFactionType(FactionEnum.Player, survivors);

        _info.GetScoreCount(out var self, out var other);
        Assert.Equal((survivors + bonus, 0), (self, other));
        Assert.Equal((11, bonus, bonus > 0), (_info.LastPlayer, _info.CompleteScore, _info.IsCompleteVictory));
    }

    /// <summary>A letter a fight: the own side Opponent has more points, the side Player has, or it is a tie.</summary>
    [Theory]
    [InlineData("OO", GameResultType.Win)]
    [InlineData("OPP", GameResultType.Fail)]
    [InlineData("OP=", GameResultType.Draw)]
    [InlineData("==O", GameResultType.Win)]
    public void AMatchEndsWithTwoWinsOrThreeFights(string fights, GameResultType result)
    {
        foreach (var fight in fights)
        {
            Assert.False(_info.CheckWinOrLose());
            _info.OpponentScore += fight == 'O' ? 5 : 4;
            _info.PlayerScore += fight == 'P' ? 5 : 4;
            _info.NextFight();
        }

        Assert.True(_info.CheckWinOrLose());
        Assert.Equal(result, _info.CheckWhoWin());
    }
}
