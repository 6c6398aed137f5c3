using Hexbond.Game.App;
using Hexbond.Game.App.Windows;
using Hexbond.Game.Channel;
using Hexbond.Game.Screens.Frontend.Login;

namespace Hexbond.Game.Screens.Frontend.Title;

/// <summary>
/// The first window, and the one that every way back to the title passes: it loads tables and settings.
/// </summary>
public sealed class SplashWindow : AppWindow
{
    /// <summary>Creates the lobby's channel. No server offers it today, so the start leaves it out.</summary>
    public INetworkChannel CreateNetworkChannel() =>
        GameEntry.Network.CreateNetworkChannel(
            Constant.NetWork.MainChannel, ServiceType.Tcp, new NetworkChannelHelper());

    protected override void OnShow() => GameEntry.Forget(StartUp());

    private async Task StartUp()
    {
        try
        {
            await GameEntry.Content.LoadTables();
            GameEntry.Base.LoadGameConfig();
            GameEntry.Language.LoadConfig();
            GameEntry.Content.LoadTreesAndBoard();
            await GameEntry.UI.OpenWindow<LoginWindow>("LoginWindow", new LoginViewModel(GameEntry));
            CloseWindow();
        }
        catch (Exception exception)
        {
            GameEntry.ShowFailure(exception);
        }
    }
}
