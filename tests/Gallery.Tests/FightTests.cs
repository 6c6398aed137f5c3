using Hexbond.Gallery.Driving;
using Hexbond.Gallery.Fights;

namespace Hexbond.Gallery.Tests;

public class FightTests
{
    [Fact]
    public void AFightIsShownUntilItIsWon()
    {
        using var visitor = new Visitor();
        var page = visitor.Open<FightPage>();
        var bars = page.Overhead.Children.Count;
        for (var seconds = 0; page.Result.PlainContent == "" && seconds < 60; seconds++)
            visitor.Wait(1);

        Assert.EndsWith(" wins", page.Result.PlainContent);
        Assert.Equal(10, bars);
        visitor.Wait(1);
        Assert.InRange(page.Overhead.Children.Count, 1, 5);

        visitor.Wait(4);
        Assert.Equal(("", bars), (page.Result.PlainContent, page.Overhead.Children.Count));
        Assert.Empty(visitor.Log);
    }
}
