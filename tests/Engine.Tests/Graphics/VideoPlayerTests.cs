using Hexbond.Engine.Graphics;

namespace Hexbond.Engine.Tests.Graphics;

public class VideoPlayerTests
{
    [Fact]
    public void WhoeverWaitsForAVideoGoesOn()
    {
        using var host = new EngineHost(new EngineOptions());
        var player = host.Scenes.Create("Film").Add<VideoPlayer>();
        var ends = 0;
        player.Ended += () => ends++;
        host.Step(0.1);
        Assert.Equal(0, ends);
        player.Play();
        host.Step(0.1);
        host.Step(0.1);
        Assert.Equal(1, ends);
        Assert.False(player.IsPlaying);
    }
}
