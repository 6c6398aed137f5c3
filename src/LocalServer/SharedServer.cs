using System.Net.Sockets;
using Hexbond.LocalServer.Accounts;
using Hexbond.Protocol;

namespace Hexbond.LocalServer;

/// <summary>One server for all clients of a machine: the first one brings it, the others use it.</summary>
public static class SharedServer
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(2);

    /// <returns>The server is null when another client's is running.</returns>
    public static async Task<(ServerSettings Settings, GameServer? Started)> FindOrStartAsync(ServerOptions options)
    {
        try
        {
            var server = await GameServer.StartAsync(options);
            return (server.Settings, server);
        }
        catch (SocketException error) when (error.SocketErrorCode == SocketError.AddressAlreadyInUse)
        {
            return (await FindAsync(options), null);
        }
    }

    private static async Task<ServerSettings> FindAsync(ServerOptions options)
    {
        var file = new StoreFile(options.Folder, options.Log);
        for (var end = DateTime.UtcNow + Patience; DateTime.UtcNow < end; await Task.Delay(50))
        {
            if (file.Read() is not { } data)
                continue;
            var address = options.Address;
            return new($"{address}", options.RoomPort, $"http://{address}:{options.WebPort}", data.AppId, data.Key);
        }
        throw new IOException($"Port {options.RoomPort} is taken, and not by a server with users in {options.Folder}.");
    }
}
