using Hexbond.Gallery.Controls;
using Hexbond.Gallery.Driving;

namespace Hexbond.Gallery.Tests;

public class ButtonTests
{
    [Fact]
    public void AClickDoesWhatTheButtonSays()
    {
        using var visitor = new Visitor();
        visitor.Open<ButtonsPage>();

        visitor.Press("Gold");
        Assert.Equal("1: Gold", visitor.Read("Report"));
        visitor.Press("Off");
        Assert.Equal("1: Gold", visitor.Read("Report"));
        Assert.Empty(visitor.Log);
    }
}
