using Hexbond.Driver;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;
using Hexbond.Gallery.Units;

namespace Hexbond.Gallery.Tests;

public sealed class SegmentedBarTests : IDisposable
{
    private readonly UIDriver _driver = new();
    private readonly SegmentedBarsPage _page;

    public SegmentedBarTests() => _page = _driver.Open<SegmentedBarsPage>();

    public void Dispose()
    {
        _driver.Dispose();
        Assert.Empty(_driver.Log);
    }

    [Fact]
    public void TheBossesTrailSkipsWholeSegmentsWaitsAndSinksBelowTheFillInTheLastOne()
    {
        _page.Boss.DestValue = 1200;
        _driver.Wait(0.4);
        Assert.Equal((3000, "X1", 0.2f, 1f), (_page.Boss.CurrentValue, Count, Fill("BossFill"), Fill("BossTrail")));
        Assert.True(IsTrailOnTop);

        _driver.WaitUntil(() => _page.Boss.CurrentValue <= 2000, seconds: 1);
        Assert.False(IsTrailOnTop);
        _driver.Wait(1);
        Assert.Equal((1200, 0.2f), (_page.Boss.CurrentValue, Fill("BossTrail")));

        _page.Boss.DestValue = 2000;
        _driver.Wait(1.1);
        Assert.Equal(("X2", 1f), (Count, Fill("BossFill")));
        _page.Boss.DestValue = -5;
        Assert.Equal(("", 0f), (Count, Fill("BossFill")));
    }

    [Fact]
    public void TheHerosBarSharesItsLengthWithAShieldAndWarnsWhenNearlyEmpty()
    {
        _page.Hero.ChangeEntity("Hero", cur: 800, max: 1000, shield: 100, virtualValue: 50);
        Assert.Equal((0.8f, 0.9f, 0.25f), (Fill("HeroFill"), Fill("HeroShield"), Fill("LentMask")));
        Assert.Equal("750/1000", _driver.Read("HeroValue"));

        _page.Hero.ShieldValue = 300;
        Assert.Equal((800f / 1100, 1f), (Fill("HeroFill"), Fill("HeroShield")));
        Assert.False(_driver.Sees("Warning"));
        _page.Hero.DestValue = 150;
        Assert.True(_driver.Sees("Warning"));
    }

    [Fact]
    public void ALossThatIsHealedBeforeTheTrailMovesLeavesTheBarFull()
    {
        _page.Hero.DestValue = 600;
        _page.Hero.DestValue = 1000;
        Assert.Equal(1, Fill("HeroFill"));
        _driver.Wait(2);
        Assert.Equal((1f, 1f, "1000/1000"), (Fill("HeroFill"), Fill("HeroTrail"), _driver.Read("HeroValue")));
    }

    [Fact]
    public void BrokenTenacityIsFullAtOnceAndStaysSoThoughItsTrailWasMoving()
    {
        _page.Tenacity.DestValue = 250;
        _driver.Wait(0.8);
        Assert.Equal(140, _driver.Find("Tip").Get<RectTransform>()!.AnchoredPosition.X);
        Assert.InRange(Fill("TenacityTrail"), 0.3, 0.9);

        _page.Tenacity.DestValue = 0;
        _driver.Wait(0.2);
        Assert.Equal((1f, 1f, false), (Fill("TenacityFill"), Fill("TenacityTrail"), _driver.Sees("Tip")));
    }

    private string Count => _driver.Read("BarCount");

    private bool IsTrailOnTop => _driver.Find("BossTrail").SiblingIndex > _driver.Find("BossFill").SiblingIndex;

    private float Fill(string name) => _driver.Find(name).Get<Image>()!.FillAmount;
}
