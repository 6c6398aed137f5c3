using System.Text.Json;
using Hexbond.Engine.Platform;
using Hexbond.Game.App;
using Hexbond.Game.App.Windows;
using Hexbond.Game.Dormant.Channel;
using Hexbond.Game.Dormant.Downloads;
using Hexbond.Game.Screens.Frontend.Title;
using Hexbond.Protocol.Web;

namespace Hexbond.Game.Dormant.Screens.ServerList;

/// <summary>What the start would do if there were several servers, and a lobby on them.</summary>
public static class ServerChoice
{
    extension(Constant)
    {
        /// <summary>
        /// Reads the list of servers; when that fails, the list is the one server that this client knows.
        /// </summary>
        /// <param name="fetch">Fetches the list's text.</param>
        /// <param name="knownIp">The client's <c>Network.IPAddress</c>.</param>
        public static async Task<List<ServerInfo>> GetServerIpList(Func<Task<string>> fetch, string knownIp)
        {
            try
            {
                return JsonSerializer.Deserialize<List<ServerInfo>>(await fetch()) ?? [];
            }
            catch (Exception)
            {
                return [new() { ip = knownIp, name = "测试服", active = true }];
            }
        }

        /// <summary>Downloads the list of servers from an address, or else from the one that is set.</summary>
        public static Task<List<ServerInfo>> GetServerIpList(WebClient web, string knownIp, string? address = null) =>
            Constant.GetServerIpList(
                () => new EngineWebRequestDownloader(web, new Uri(address ?? NetConfig.Setting("SERVER_LIST")))
                    .DownloadVersionFile(),
                knownIp);
    }

    extension(SplashWindow splash)
    {
        /// <summary>Creates the lobby's channel.</summary>
        public INetworkChannel CreateNetworkChannel() => splash.GameEntry.Network.CreateNetworkChannel(
            Constant.NetWork.MainChannel, ServiceType.Tcp, new NetworkChannelHelper());

        /// <summary>Opens a list of servers to choose from.</summary>
        public Task OpenStartWindow(IReadOnlyList<ServerInfo> serverDatas) =>
            splash.GameEntry.UI.OpenWindow<StartupWindow>(
                "Dormant/StartupWindow", new StartupViewModel(splash.GameEntry, serverDatas));
    }
}
