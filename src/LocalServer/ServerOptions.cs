using System.Net;

namespace Hexbond.LocalServer;

public sealed record ServerOptions
{
    /// <summary>Holds the users. All clients of a machine that share it also share the server.</summary>
    public string Folder { get; init; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
        "Hexbond", "Server");

    /// <summary>Only this machine can reach the loopback address.</summary>
    public IPAddress Address { get; init; } = IPAddress.Loopback;

    /// <summary>0 for any free port.</summary>
    public int RoomPort { get; init; } = 10187;

    /// <inheritdoc cref="RoomPort"/>
    public int WebPort { get; init; } = 10188;

    public Action<string> Log { get; init; } = _ => { };

    public TimeProvider Clock { get; init; } = TimeProvider.System;
}
