using Hexbond.Simulation.Battle.Units.Teams;
using Hexbond.Simulation.Logging;

namespace Hexbond.Simulation.Battle.Match;

/// <summary>
/// The score of a match: a match is up to three fights, a fight is three rounds, and rounds give points. The counts
/// are kept by faction, so they are the same on both clients.
/// </summary>
public sealed class FightInfo(FactionData selfFaction, FactionData otherFaction)
{
    public const int MaxFight = 3;
    public const int WinsNeeded = 2;

    private int _playerVictoryCount;
    private int _opponentVictoryCount;

    /// <summary>The rounds of this fight that have begun.</summary>
    public int RoundCount { get; set; }

    /// <summary>The number of the current fight, from 1; 4 when the third has ended.</summary>
    public int FightCount { get; set; } = 1;

    public int PlayerVictoryCount
    {
        get => _playerVictoryCount;
        set => (CachePlayerVictoryCount, _playerVictoryCount) = (_playerVictoryCount, value);
    }

    public int OpponentVictoryCount
    {
        get => _opponentVictoryCount;
        set => (CacheOpponentVictoryCount, _opponentVictoryCount) = (_opponentVictoryCount, value);
    }

    /// <summary>The count before its last change.</summary>
    public int CachePlayerVictoryCount { get; set; }

    /// <inheritdoc cref="CachePlayerVictoryCount"/>
    public int CacheOpponentVictoryCount { get; set; }

    /// <summary>The side that won the last fight; none after a tie.</summary>
    public FactionEnum FightWinner { get; private set; }

    /// <summary>The points in the current fight.</summary>
    public int PlayerScore { get; set; }

    /// <inheritdoc cref="PlayerScore"/>
    public int OpponentScore { get; set; }

    /// <summary>The points of the last round's winner, without the bonus.</summary>
    public int LastScore { get; private set; }

    /// <summary>The last round's bonus for as many survivors as a side has heroes.</summary>
    public int CompleteScore { get; private set; }

    /// <summary>The user who won the last round.</summary>
    public long LastPlayer { get; private set; }

    public bool IsCompleteVictory { get; private set; }

    public FactionEnum SelfFaction => selfFaction.FactionEnum;

    public FactionEnum OtherFaction => otherFaction.FactionEnum;

    public long SelfID => selfFaction.Uid;

    public long OtherID => otherFaction.Uid;

    public void ResetFightInfo()
    {
        (PlayerScore, OpponentScore) = (0, 0);
        (PlayerVictoryCount, OpponentVictoryCount) = (0, 0);
        (RoundCount, FightCount) = (0, 1);
    }

    /// <summary>Takes the counts that this side once sent to the server.</summary>
    public void SetFightInfoByNet(int selfVictoryCount, int otherVictoryCount, int fightCount)
    {
        FightCount = fightCount;
        if (SelfFaction == FactionEnum.None)
            return;
        (_playerVictoryCount, _opponentVictoryCount) = SelfFaction == FactionEnum.Player
            ? (selfVictoryCount, otherVictoryCount)
            : (otherVictoryCount, selfVictoryCount);
        (CachePlayerVictoryCount, CacheOpponentVictoryCount) = (_playerVictoryCount, _opponentVictoryCount);
    }

    public void NextRound() => RoundCount = RoundCount < GameCfg.MaxRound ? RoundCount + 1 : 0;

    /// <summary>Gives the fight to the side with more points; a tie wins nothing.</summary>
    public void NextFight()
    {
        FightCount++;
        FightWinner = FactionEnum.None;
        if (PlayerScore > OpponentScore)
            (FightWinner, PlayerVictoryCount) = (FactionEnum.Player, PlayerVictoryCount + 1);
        else if (OpponentScore > PlayerScore)
            (FightWinner, OpponentVictoryCount) = (FactionEnum.Opponent, OpponentVictoryCount + 1);
        (PlayerScore, OpponentScore) = (0, 0);
    }

    /// <summary>Records the end of a round.</summary>
    /// <param name="faction">The loser.</param>
    /// <param name="score">The units that are left standing.</param>
    public void SetVictoryInfoByFactionType(FactionEnum faction, int score)
    {
        (LastScore, CompleteScore) = (score, 0);
        LastPlayer = faction == SelfFaction ? OtherID : SelfID;
        if (faction == FactionEnum.None)
        {
            SimulationLog.Listener?.Error("设置阵营数据时阵营类型不能为None");
            return;
        }

        CompleteScore = (RoundCount, score) switch { (1, 2) => 1, (2, 3) => 2, (3, 5) => 4, _ => 0 };
        IsCompleteVictory = CompleteScore > 0;
        if (faction == FactionEnum.Player)
            OpponentScore += score + CompleteScore;
        else
            PlayerScore += score + CompleteScore;
    }

    public void GetVictoryCount(out int self, out int other) =>
        (self, other) = BySide(PlayerVictoryCount, OpponentVictoryCount);

    public void GetScoreCount(out int self, out int other) => (self, other) = BySide(PlayerScore, OpponentScore);

    public GameResultType CheckWhoWin()
    {
        if (PlayerVictoryCount == OpponentVictoryCount)
            return GameResultType.Draw;
        var winner = PlayerVictoryCount > OpponentVictoryCount ? FactionEnum.Player : FactionEnum.Opponent;
        return winner == SelfFaction ? GameResultType.Win : GameResultType.Fail;
    }

    /// <summary>Whether the match is over.</summary>
    public bool CheckWinOrLose() =>
        PlayerVictoryCount == WinsNeeded || OpponentVictoryCount == WinsNeeded || FightCount > MaxFight;

    /// <summary>Whether the own side has won all three fights.</summary>
    public bool IsVictory() =>
        SelfFaction != FactionEnum.None && BySide(PlayerVictoryCount, OpponentVictoryCount).Self == MaxFight;

    private (int Self, int Other) BySide(int player, int opponent)
    {
        if (SelfFaction != FactionEnum.None)
            return SelfFaction == FactionEnum.Player ? (player, opponent) : (opponent, player);
        SimulationLog.Listener?.Error("阵营类型不能为None");
        return default;
    }
}

/// <summary>How a match has ended for the own side.</summary>
public enum GameResultType
{
    Win = 0,
    Draw = 1,
    Fail = 2,
}
