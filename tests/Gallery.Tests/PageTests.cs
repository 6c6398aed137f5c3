using Hexbond.Gallery.Driving;
using Hexbond.Gallery.Shell;

namespace Hexbond.Gallery.Tests;

public class PageTests
{
    public static TheoryData<string> Titles => [.. GalleryPage.All.Select(GalleryPage.TitleOf)];

    [Theory]
    [MemberData(nameof(Titles))]
    public void EveryPageOpensWithoutAComplaint(string title)
    {
        using var visitor = new Visitor();
        visitor.Open(GalleryPage.All.Single(page => GalleryPage.TitleOf(page) == title));
        visitor.Wait(0.5);
        visitor.TakePicture(title).Dispose();
        Assert.Empty(visitor.Log);
    }
}
