using Hexbond.Engine.Interface.Controls;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Sound;
using Hexbond.Gallery.Driving;
using Hexbond.Gallery.Fights;
using Hexbond.Game.Match;
using Hexbond.Game.Presentation.Battle;
using Hexbond.Game.Screens.Battle;
using Hexbond.Rounds;

namespace Hexbond.Gallery.Tests;

public class FightTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void ABattleGoesTheSameWayWhenItIsWatched(int seed)
    {
        using var visitor = new Visitor();
        var stage = new BattleStage(visitor.Host);
        var root = visitor.Host.Scenes.Create("Battle");
        var window = FightWindow.Open(visitor.Host, root, GameTables.Shared, stage.Portraits);
        var view = (BattleView)root.Add(new BattleView { Stage = stage, Window = window });

        var round = SampleRound.Random(seed);
        Assert.Equal(round.Play(), round.Play(view, ShowStep));
        Assert.Empty(visitor.Log);

        void ShowStep()
        {
            view.FollowStep();
            view.Glide(0.5f);
            visitor.Wait(0.05);
        }
    }

    [Fact]
    public void APressOnACardReleasesTheSkillOnlyWhenTheManaIsFull()
    {
        const int startsWithMuchMana = 20007;
        using var visitor = new Visitor();
        PracticeMatch.Open(visitor.Host).OwnHeroes = [startsWithMuchMana, 1206];
        visitor.Wait(0.5);
        var glow = visitor.Find("Lady Rime").Find("Glow")!;
        var mana = visitor.Find("Lady Rime").Find("Power")!.Get<Image>()!;
        visitor.Press("Lady Rime");
        Assert.InRange(mana.FillAmount, 0.8, 0.99);

        visitor.Wait(5);
        Assert.True(glow.Active);
        visitor.Press("Lady Rime");
        visitor.Wait(0.5);
        Assert.False(glow.Active);
        Assert.InRange(mana.FillAmount, 0, 0.3);
    }

    [Fact]
    public void AFightIsShownUntilItIsWon()
    {
        using var visitor = new Visitor();
        visitor.Open<FightPage>();
        var tunes = new List<string>();
        visitor.Host.Sounds.Called += call =>
        {
            if (call.Action is SoundAction.Start or SoundAction.Stop && call.Path.Split('/')[1] is "Level" or "Result")
                tunes.Add($"{call.Action} {call.Path.Split('/')[1]}");
        };
        visitor.Press("Frost Hour");
        Assert.Equal(10, visitor.Find("Bars").Children.Count);
        Assert.Equal(5, visitor.Find("Cards").Children.Count);

        var result = visitor.Find("FightWindow").Find("Result")!;
        for (var tenths = 0; !result.Active && tenths < 600; tenths++)
            visitor.Wait(0.1);
        Assert.Matches("Victory|Defeat", visitor.Read("Result"));
        Assert.InRange(visitor.Find("Bars").Children.Count, 0, 5); // a poison or a missile may still take the last winner
        visitor.Wait(5);
        Assert.Equal("Start Level, Stop Level, Start Result, Start Level", string.Join(", ", tunes));
        Assert.Empty(visitor.Log);
    }
}
