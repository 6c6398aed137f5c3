using Hexbond.Driver;
using Hexbond.Gallery.Shell;

namespace Hexbond.Gallery.Tests;

internal static class GalleryDriving
{
    /// <summary>Opens a page of the gallery as the list does, and waits until it stands.</summary>
    public static T Open<T>(this UIDriver driver) where T : GalleryPage => (T)driver.Open(typeof(T));

    public static GalleryPage Open(this UIDriver driver, Type type)
    {
        var page = GalleryPage.OpenFrame(driver.Host).Open(type);
        driver.Wait(0.1);
        return page;
    }
}
