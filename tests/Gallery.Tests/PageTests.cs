using Hexbond.Driver;
using Hexbond.Gallery.Shell;

namespace Hexbond.Gallery.Tests;

public class PageTests
{
    public static TheoryData<string> Titles => [.. GalleryPage.All.Select(GalleryPage.TitleOf)];

    [Theory]
    [MemberData(nameof(Titles))]
    public void EveryPageOpensWithoutAComplaint(string title)
    {
        using var driver = new UIDriver();
        driver.Open(GalleryPage.All.Single(page => GalleryPage.TitleOf(page) == title));
        driver.Wait(0.5);
        driver.Screenshot(title).Dispose();
        Assert.Empty(driver.Log);
    }
}
