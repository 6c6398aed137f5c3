using Hexbond.Game.App;
using Hexbond.Game.App.Windows;
using Hexbond.Game.Dormant.Channel;
using Hexbond.Game.Dormant.Screens.ServerList;
using Hexbond.Game.Screens.Frontend.Login;
using Hexbond.Protocol.Web;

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

    public Task LoadNeedDataTable() => GameEntry.Content.LoadTables();

    /// <summary>Loads the game's settings of that name, and then those of the languages.</summary>
    public void LoadGameConfig(string configName)
    {
        GameEntry.Base.LoadGameConfig(configName);
        GameEntry.Language.LoadConfig();
    }

    public Task OpenStartWindow() => GameEntry.UI.OpenWindow<LoginWindow>("LoginWindow", new LoginViewModel(GameEntry));

    /// <summary>Opens a list of servers to choose from. There is only one today, so the start leaves it out.</summary>
    public Task OpenStartWindow(IReadOnlyList<ServerInfo> serverDatas) =>
        GameEntry.UI.OpenWindow<StartupWindow>("Dormant/StartupWindow", new StartupViewModel(GameEntry, serverDatas));

    protected override void OnShow() => GameEntry.Forget(StartUp());

    private async Task StartUp()
    {
        try
        {
            await LoadNeedDataTable();
            LoadGameConfig("GameConfig");
            GameEntry.Content.LoadTreesAndBoard();
            await OpenStartWindow();
            CloseWindow();
        }
        catch (Exception exception)
        {
            GameEntry.ShowFailure(exception);
        }
    }
}
