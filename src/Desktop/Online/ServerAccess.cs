using Hexbond.Engine;
using Hexbond.Engine.Logging;
using Hexbond.Engine.Timing;
using Hexbond.LocalServer;
using Hexbond.Protocol;

namespace Hexbond.Desktop.Online;

/// <summary>
/// Gives the game its server: the one that the player has named, or else the one that all clients of this machine
/// share. Services await the task of <see cref="ServerSettings"/> that they find in the engine's container.
/// </summary>
public sealed class ServerAccess : IDisposable
{
    private readonly Log _log;
    private readonly ServerOptions _options;
    private Task<SharedServer?>? _shared;

    /// <param name="options">For the server of this machine.</param>
    public ServerAccess(EngineHost host, ServerSettings? named, ServerOptions options)
    {
        _log = host.Log;
        _options = options with { Log = _log.Info };
        host.Services.Register(named is null ? ShareAsync(host.Routines) : Task.FromResult(named));
    }

    /// <summary>Ends the server if this client has brought it.</summary>
    public void Dispose() => Task.Run(EndAsync).Wait();

    private async Task EndAsync()
    {
        if (_shared is not null && await _shared is { } shared)
            await shared.DisposeAsync();
    }

    private async Task<ServerSettings> ShareAsync(Routines routines)
    {
        await routines.Start([Wait.Frame, Wait.Frame]); // the player sees the first frame before this costs any time
        _shared = Task.Run(FindOrStartAsync);
        return (await _shared)?.Settings ?? ServerSettings.Nowhere;
    }

    private async Task<SharedServer?> FindOrStartAsync()
    {
        try
        {
            return await SharedServer.FindOrStartAsync(_options);
        }
        catch (Exception exception)
        {
            _log.Error($"There is no server to play on: {exception.Message}");
            return null;
        }
    }
}
