using Hexbond.LocalServer.Accounts;
using Hexbond.LocalServer.Web;
using Hexbond.Protocol;

namespace Hexbond.LocalServer;

/// <summary>Everything that the game needs a server for, on one store of users.</summary>
public sealed class GameServer : IAsyncDisposable
{
    private readonly ServerOptions _options;
    private readonly UserStore _store;
    private readonly WebServer _web;

    private GameServer(ServerOptions options)
    {
        _options = options;
        _store = new(options.Folder, options.Log);
        _web = new(options.Address, options.WebPort, new WebApi(_store, options.Clock).AnswerAsync, options.Log);
    }

    /// <summary>What a client needs to know to play here.</summary>
    public ServerSettings Settings =>
        new($"{_options.Address}", _options.RoomPort, $"http://{_options.Address}:{_web.Port}", _store.AppId, _store.Key);

    public static async Task<GameServer> StartAsync(ServerOptions options)
    {
        var server = new GameServer(options);
        await server._web.StartAsync();
        return server;
    }

    public async ValueTask DisposeAsync()
    {
        await _web.DisposeAsync();
        _store.Dispose();
    }
}
