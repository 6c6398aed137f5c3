using Hexbond.Driver;
using Hexbond.Engine.Audio;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI.Controls;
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
        using var driver = new UIDriver();
        var stage = new BattleStage(driver.Host);
        var root = driver.Host.Scenes.Create("Battle");
        var window = FightWindow.Open(driver.Host, root, GameTables.Shared, stage.Portraits);
        var view = (BattleView)root.Add(new BattleView { Stage = stage, Window = window });

        var round = SampleRound.Random(seed);
        Assert.Equal(round.Play(), round.Play(view, ShowStep));
        Assert.Empty(driver.Log);

        void ShowStep()
        {
            view.FollowStep();
            view.Glide(0.5f);
            driver.Wait(0.05);
        }
    }

    [Fact]
    public void APressOnACardReleasesTheSkillOnlyWhenTheManaIsFull()
    {
        const int startsWithMuchMana = 20007;
        using var driver = new UIDriver();
        PracticeMatch.Open(driver.Host).OwnHeroes = [startsWithMuchMana, 1206];
        driver.Wait(0.5);
        var glow = driver.Find("Lady Rime").Find("Glow")!;
        var mana = driver.Find("Lady Rime").Find("Power")!.Get<Image>()!;
        driver.Press("Lady Rime");
        Assert.InRange(mana.FillAmount, 0.8, 0.99);

        driver.Wait(5);
        Assert.True(glow.Active);
        driver.Press("Lady Rime");
        driver.Wait(0.5);
        Assert.False(glow.Active);
        Assert.InRange(mana.FillAmount, 0, 0.3);
    }

    [Fact]
    public void AFightIsShownUntilItIsWon()
    {
        using var driver = new UIDriver();
        driver.Open<FightPage>();
        var tunes = new List<string>();
        driver.Host.Sounds.Called += call =>
        {
            if (call.Action is SoundAction.Start or SoundAction.Stop && call.Path.Split('/')[1] is "Level" or "Result")
                tunes.Add($"{call.Action} {call.Path.Split('/')[1]}");
        };
        driver.Press("Frost Hour");
        Assert.Equal(10, driver.Find("Bars").Children.Count);
        Assert.Equal(5, driver.Find("Cards").Children.Count);

        var result = driver.Find("FightWindow").Find("Result")!;
        for (var tenths = 0; !result.Active && tenths < 600; tenths++)
            driver.Wait(0.1);
        Assert.Matches("Victory|Defeat", driver.Read("Result"));
        Assert.InRange(driver.Find("Bars").Children.Count, 0, 5); // a poison or a missile may still take the last winner
        driver.Wait(5);
        Assert.Equal("Start Level, Stop Level, Start Result, Start Level", string.Join(", ", tunes));
        Assert.Empty(driver.Log);
    }
}
