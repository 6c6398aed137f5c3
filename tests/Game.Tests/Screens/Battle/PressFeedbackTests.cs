using Hexbond.Driver;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics2D;
using Hexbond.Game.Screens.Battle.Hud;
using SkiaSharp;

namespace Hexbond.Game.Tests.Screens.Battle;

public sealed class PressFeedbackTests
{
    [Fact]
    public void TheShortestClickIsSeenInTheNextFrameThoughTheServerIsSilent()
    {
        using var player = new BotMatch();
        player.Begin();
        player.IsServerSilent = true;
        AssertGivesWay(player, "btnReady");

        player.IsServerSilent = false;
        player.WaitFor<FightWindow>();
        player.IsServerSilent = true;
        AssertGivesWay(player, "HeroCard");
    }

    /// <summary>Compares the control's pixels under a resting pointer with those just after a click.</summary>
    private static void AssertGivesWay(BotMatch player, string control)
    {
        player.Host.Input.PointerMove(player.PositionOf(control));
        player.Wait(1);
        var resting = Look();
        player.Step();
        Assert.Equal(resting, Look());

        player.Host.Input.PointerDown();
        player.Host.Input.PointerUp();
        player.Step();

        Assert.NotEqual(resting, Look());

        SKColor[] Look()
        {
            var (size, center) = (player.Host.UI.WindowSize, player.PositionOf(control));
            using var screen = SkiaRenderer.Render(player.Host.UI.DrawList, (int)size.X, (int)size.Y, Color.Black);
            return [.. Enumerable.Range(-70, 140).Select(y => screen.GetPixel((int)center.X, (int)center.Y + y))];
        }
    }
}
