using System.Net.Sockets;
using Hexbond.Engine.Logging;
using Hexbond.Protocol.Link;

namespace Hexbond.Game.Online.Link;

/// <summary>The life of one connection: connect, handshake, heartbeats, and one end, whatever causes it.</summary>
internal sealed class RoomConnection(Log log, TimeProvider clock)
{
    /// <summary>A day. Timers refuse much longer periods.</summary>
    private const int MaxHeartbeatSeconds = 86_400;

    private static readonly TimeSpan OpenLimit = TimeSpan.FromMilliseconds(8000);

    private readonly Lock _lock = new();
    private readonly Socket _socket =
        new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
    private readonly TaskCompletionSource<bool> _opened = new(TaskCreationOptions.RunContinuationsAsynchronously);
    private Transporter? _transporter;
    private HeartBeatService? _heartBeatService;

    public NetWorkState State { get; private set; }

    /// <summary>The server has ended the link on purpose.</summary>
    public bool IsKicked { get; private set; }

    /// <summary>Runs when the server has accepted the handshake, before any data is read.</summary>
    public required Action<HandshakeSettings, byte[]> Accepted { get; init; }

    public required Action<byte[]> DataReceived { get; init; }

    /// <summary>Hears every state after the first, and of those that end the link exactly one.</summary>
    public required Action<NetWorkState> StateChanged { get; init; }

    /// <returns>Whether the server accepted the handshake in time.</returns>
    public async Task<bool> OpenAsync(string host, int port, Action connected)
    {
        lock (_lock)
        {
            if (State != NetWorkState.CLOSED)
                throw new InvalidOperationException("A link connects only once.");
            State = NetWorkState.CONNECTING;
        }

        log.Guard(() => StateChanged(NetWorkState.CONNECTING));
        _ = ConnectAsync(host, port, connected);
        try
        {
            return await _opened.Task.WaitAsync(OpenLimit, clock).ConfigureAwait(false);
        }
        catch (TimeoutException)
        {
            End(NetWorkState.TIMEOUT, $"no handshake within {OpenLimit.TotalSeconds} s");
            return false;
        }
    }

    /// <returns>False when there is no connection.</returns>
    public bool Handshake()
    {
        if (_transporter is not { } transporter)
            return false;
        _ = ReadAsync(transporter);
        transporter.Send(PackageType.PKG_HANDSHAKE);
        return true;
    }

    /// <summary>Drops the data unless the link works.</summary>
    public void Send(byte[] data)
    {
        if (State == NetWorkState.CONNECTED)
            _transporter!.Send(PackageType.PKG_DATA, data);
    }

    public void End(NetWorkState state, string reason)
    {
        lock (_lock)
        {
            if (State >= NetWorkState.DISCONNECTED)
                return;
            State = state;
        }

        log.Info($"The room link has ended: {reason}.");
        _heartBeatService?.Dispose();
        _transporter?.Dispose();
        _socket.Dispose();
        log.Guard(() => StateChanged(state));
        _opened.TrySetResult(false);
    }

    private async Task ConnectAsync(string host, int port, Action connected)
    {
        try
        {
            await _socket.ConnectAsync(host, port).ConfigureAwait(false);
            _transporter = new(new NetworkStream(_socket, ownsSocket: true));
        }
        catch (Exception exception)
        {
            End(NetWorkState.ERROR, exception.Message);
            return;
        }

        log.Guard(connected);
    }

    private async Task ReadAsync(Transporter transporter)
    {
        await transporter.ReadAsync(Receive).ConfigureAwait(false);
        End(NetWorkState.DISCONNECTED, "closed by the server");
    }

    private void Receive(Package package)
    {
        switch (package.Type)
        {
            case PackageType.PKG_HANDSHAKE when State == NetWorkState.CONNECTING:
                Accept(package.Body);
                break;
            case PackageType.PKG_HEARTBEAT:
                _heartBeatService?.OnHeartbeat();
                break;
            case PackageType.PKG_DATA when State == NetWorkState.CONNECTED:
                DataReceived(package.Body);
                break;
            case PackageType.PKG_KICK:
                IsKicked = true;
                End(NetWorkState.DISCONNECTED, "the server has sent this client away");
                break;
        }
    }

    private void Accept(byte[] reply)
    {
        if (HandshakeReply.Parse(reply) is not { Code: HandshakeReply.Accepted, Sys: { } settings })
        {
            End(NetWorkState.ERROR, "Handshake error! Please check your handshake config");
            return;
        }

        _transporter!.Send(PackageType.PKG_HANDSHAKE_ACK); // first, since the server drops data that comes before it
        lock (_lock)
        {
            if (State != NetWorkState.CONNECTING)
                return;
            State = NetWorkState.CONNECTED;
            var interval = TimeSpan.FromSeconds(Math.Min(settings.Heartbeat, MaxHeartbeatSeconds));
            if (interval > TimeSpan.Zero)
                _heartBeatService = new(interval, clock, SendHeartbeat, LoseHeartbeat);
        }

        log.Guard(() => Accepted(settings, reply));
        log.Guard(() => StateChanged(NetWorkState.CONNECTED));
        _opened.TrySetResult(true);
    }

    private void SendHeartbeat() => _transporter!.Send(PackageType.PKG_HEARTBEAT);

    private void LoseHeartbeat() => End(NetWorkState.TIMEOUT, "the server's heartbeats have stopped");
}
