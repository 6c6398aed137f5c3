using System.Numerics;
using Hexbond.Desktop.Windowing;
using Hexbond.Driver;
using Hexbond.Game.Screens.Frontend.Login;
using Hexbond.Game.Screens.Frontend.Menu;

namespace Hexbond.Smoke;

/// <summary>Where the buttons are in the game's window, in pixels.</summary>
public sealed record ButtonPositions(Vector2 Play, Vector2 Fight)
{
    /// <summary>Asks a client without a window, so that no position goes stale when a layout changes.</summary>
    public static ButtonPositions Find()
    {
        using var server = new TestServer();
        using var client = new TestClient(server.Settings);
        var window = new WindowOptions();
        client.Host.UI.WindowSize = new Vector2(window.Width, window.Height);
        client.WaitFor<LoginWindow>();
        client.Settle();
        var play = client.PositionOf("btnLogin");
        client.Press(play);
        client.WaitFor<MainMenuWindow>();
        client.Settle();
        return new ButtonPositions(play, client.PositionOf("btnFight"));
    }
}
