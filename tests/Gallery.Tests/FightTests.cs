using Hexbond.Engine.Scenes;
using Hexbond.Gallery.Driving;
using Hexbond.Gallery.Fights;

namespace Hexbond.Gallery.Tests;

public class FightTests
{
    [Fact]
    public void AFightIsShownUntilItIsWon()
    {
        using var visitor = new Visitor();
        visitor.Open<FightPage>();
        visitor.Press("Frost Hour");
        Assert.Equal(10, visitor.Find("Bars").Children.Count);
        Assert.Equal(5, visitor.Find("Cards").Children.Count);

        SceneObject result = visitor.Find("FightWindow").Find("Result")!;
        for (int seconds = 0; !result.Active && seconds < 60; seconds++)
            visitor.Wait(1);
        Assert.Matches("Victory|Defeat", visitor.Read("Result"));
        Assert.InRange(visitor.Find("Bars").Children.Count, 1, 5);
        Assert.Empty(visitor.Log);
    }
}
