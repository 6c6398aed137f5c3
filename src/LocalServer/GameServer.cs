using System.Net;
using System.Net.Sockets;
using Hexbond.LocalServer.Accounts;
using Hexbond.LocalServer.Rooms;
using Hexbond.LocalServer.Web;
using Hexbond.Protocol;
using Microsoft.AspNetCore.Http;

namespace Hexbond.LocalServer;

/// <summary>Everything that the game needs a server for, on one store of users.</summary>
public sealed class GameServer : IAsyncDisposable
{
    private readonly ServerLog _log;
    private readonly UserStore _store;
    private readonly Lobby _lobby;
    private readonly RoomServer _rooms;
    private readonly WebApi _api;
    private readonly WebServer _web;

    private GameServer(ServerOptions options)
    {
        _log = new(options.Log);
        options = options with { Log = _log.Write };
        _store = new(options.Folder, options.Log);
        _lobby = new(_store, options);
        _rooms = new(_lobby, options);
        _api = new(_store, options);
        _web = new(options.Address, options.WebPort, AnswerAsync, new StrangerLog(options).Write);
        Options = options;

        async Task AnswerAsync(HttpContext call)
        {
            await (options.Faults?.WebStall ?? Task.CompletedTask);
            await _api.AnswerAsync(call);
        }
    }

    public ServerOptions Options { get; }

    /// <summary>What a client on this machine needs to know to play here.</summary>
    public ServerSettings Settings =>
        SettingsAt(Equals(Options.Address, IPAddress.Any) ? IPAddress.Loopback : Options.Address);

    /// <exception cref="IOException">Another server has the folder, or the port of the web API is taken.</exception>
    /// <exception cref="SocketException">The port of the rooms is taken.</exception>
    public static async Task<GameServer> StartAsync(ServerOptions options)
    {
        var server = new GameServer(options);
        try
        {
            server._rooms.Start();
            await server._web.StartAsync();
            ServerAddress.Publish(options.Folder, server.Settings, options.Log);
            return server;
        }
        catch
        {
            await server.DisposeAsync();
            throw;
        }
    }

    /// <summary>What a client needs to know that reaches this machine under the address.</summary>
    public ServerSettings SettingsAt(IPAddress address) =>
        new($"{address}", _rooms.Port, $"http://{address}:{_web.Port}", _store.AppId, _store.Key);

    /// <summary>Does what has become due, without waiting for the server's own timer.</summary>
    public void Update() => _lobby.Update();

    /// <summary>Pushes the next frames of every battle.</summary>
    public void PushFrames() => _lobby.PushFrames();

    /// <summary>Sends a user's client away.</summary>
    public void Kick(long uid) => _lobby.Kick(uid);

    public async ValueTask DisposeAsync()
    {
        ServerAddress.Remove(Options.Folder);
        _rooms.Dispose();
        _api.Dispose();
        await _web.DisposeAsync();
        _store.Dispose();
        await _log.DisposeAsync();
    }
}
