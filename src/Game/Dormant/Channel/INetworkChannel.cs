using System.Net;
using System.Net.Sockets;
using Hexbond.Game.Dormant.Channel.Packets;
using Hexbond.Protocol.Dormant.Opcode;

namespace Hexbond.Game.Dormant.Channel;

/// <summary>
/// A connection that carries opcode messages. Pushes are published on the main thread as a <see cref="Packet"/>, on
/// the messenger's channel that is named after their opcode in decimal.
/// </summary>
public interface INetworkChannel
{
    string Name { get; }
    Socket? Socket { get; }
    AddressFamily AddressFamily { get; }
    IPAddress? IPAddress { get; }
    int Port { get; }
    bool Connected { get; }

    /// <summary>Ends normally when the attempt fails, too: ask <see cref="Connected"/>.</summary>
    Task Connect(IPAddress ipAddress, int port, object? userData = null);

    /// <summary>Sends a request. The task fails when it can't be sent.</summary>
    /// <returns>The response, or null when none came in ten seconds or the connection ended first.</returns>
    Task<T?> Send<T>(Packet packet) where T : class, IRpcResponse;

    /// <summary>Ends as soon as the packet is queued.</summary>
    Task Send(Packet packet);

    /// <summary>Sends bytes as they are. Only KCP can; a TCP channel drops them.</summary>
    Task SendFrameMessage(byte[] bytes);

    /// <summary>Whoever waits for a response gets null. The channel can connect again.</summary>
    void Close();
}

public enum AddressFamily : byte
{
    Unknown = 0,
    IPv4 = 1,
    IPv6 = 2,
}

public enum ServiceType : byte
{
    Tcp = 0,
    Kcp = 1,
}

/// <summary>What the owner of a channel may want to be told.</summary>
public sealed record NetworkCallbacks(
    Action<bool, object?>? NetworkConnectCallback,
    Action<object?>? NetworkCloseCallback = null,
    Action? NetworkMissHeartBeatCallback = null,
    Action<int, string, object?>? NetworkErrorCallback = null);
