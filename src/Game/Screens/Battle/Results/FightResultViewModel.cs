using CommunityToolkit.Mvvm.ComponentModel;
using Hexbond.Engine.Graphics2D;
using Hexbond.Game.App.Windows;
using Hexbond.Simulation.Battle.Match;
using Hexbond.Simulation.Battle.Units.Teams;

namespace Hexbond.Game.Screens.Battle.Results;

/// <summary>The fights that each side has won, before and after the one that has just ended. A match has one.</summary>
public sealed partial class FightResultViewModel : OptionBase
{
    private readonly FightInfo _info;

    public FightResultViewModel(GameEntry gameEntry, FightInfo info) : base(gameEntry)
    {
        _info = info;
        (SelfVictoryCount, OtherVictoryCount) = info.SelfFaction switch
        {
            FactionEnum.Opponent => (info.CacheOpponentVictoryCount, info.CachePlayerVictoryCount),
            FactionEnum.Player => (info.CachePlayerVictoryCount, info.CacheOpponentVictoryCount),
            _ => (0, 0),
        };
        LoadSprite();
    }

    /// <summary>The fight that has just ended.</summary>
    [ObservableProperty] public partial string RoundTitle { get; set; } = "";

    /// <summary>Says that nobody has won that fight; empty if somebody has.</summary>
    [ObservableProperty] public partial string Tie { get; private set; } = "";

    /// <summary>The countdown line; empty while the guide speaks.</summary>
    [ObservableProperty] public partial string Timer { get; set; } = "";

    [ObservableProperty] public partial Sprite? Bg { get; private set; }

    /// <summary>A player's picture. Without one, the layout's stays.</summary>
    [ObservableProperty] public partial Sprite? SelfHeadIcon { get; set; }

    /// <inheritdoc cref="SelfHeadIcon"/>
    [ObservableProperty] public partial Sprite? OtherHeadIcon { get; set; }

    public int SelfVictoryCount { get; private set; }
    public int OtherVictoryCount { get; private set; }
    public int SelfNextVictoryCount { get; private set; }
    public int OtherNextVictoryCount { get; private set; }

    /// <summary>
    /// Prepares a showing: the counts to roll to, the title, and a full countdown. Only the winner's count rolls, even
    /// if the player has missed an earlier showing.
    /// </summary>
    public void SetTwoPlayerVictoryCount(int self, int other)
    {
        (SelfNextVictoryCount, OtherNextVictoryCount) = (self, other);
        if (_info.FightWinner != _info.SelfFaction)
            SelfVictoryCount = self;
        if (_info.FightWinner != _info.OtherFaction)
            OtherVictoryCount = other;
        Tie = _info.FightWinner == FactionEnum.None ? GameEntry.Language.LOC_TEXT("Result.Tie") : "";
        RoundTitle = NumToString(_info.FightCount - 1);
        ShowTime(3);
    }

    public void LoadSprite() => Bg = GameEntry.LocalSprite("RoundResult/quanjusaikuangdi");

    public string NumToString(int fightCount) =>
        GameEntry.Language.Nth("battle", first: 13, count: 5, fightCount) ?? "";

    public void ShowTime(int seconds)
    {
        if (seconds >= 0)
            Timer = GameEntry.Language.CountdownLine(seconds);
    }

    /// <summary>The next showing starts from the counts that this one rolls to.</summary>
    public void GetCache() => (SelfVictoryCount, OtherVictoryCount) = (SelfNextVictoryCount, OtherNextVictoryCount);
}
