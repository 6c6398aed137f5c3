using System.Net;
using System.Net.Sockets;

namespace Hexbond.LocalServer.Rooms;

/// <summary>Takes the clients' links, and keeps the lobby's time.</summary>
internal sealed class RoomServer(Lobby lobby, ServerOptions options) : IDisposable
{
    /// <summary>How many milliseconds late frames may leave, and anything else may happen.</summary>
    private const int FramePrecision = 2, Precision = 50;

    private static readonly TimeSpan PauseAfterFailure = TimeSpan.FromMilliseconds(100);

    private readonly TcpListener _listener = new(options.Address, options.RoomPort);
    private readonly CancellationTokenSource _stop = new();

    private readonly OpenConnections<PlayerLink> _links = new(link => link.Uid == 0, link => link.Dispose());
    private readonly StrangerLog _log = new(options);
    private readonly SemaphoreSlim _strangersTurn = new(1);
    private readonly SemaphoreSlim _usersTurn = new(1);

    public int Port => ((IPEndPoint)_listener.LocalEndpoint).Port;

    /// <exception cref="SocketException">The port is taken.</exception>
    public void Start()
    {
        _listener.Start();
        _ = AcceptAsync();
        _ = KeepTimeAsync();
    }

    public void Dispose()
    {
        _stop.Cancel();
        _listener.Dispose();
        foreach (var link in _links.All)
            link.Dispose();
    }

    private async Task AcceptAsync()
    {
        while (!_stop.IsCancellationRequested)
        {
            try
            {
                var socket = await _listener.AcceptSocketAsync(_stop.Token);
                socket.NoDelay = true;
                var link = new PlayerLink(socket, options, _strangersTurn, _usersTurn);
                _links.Add(link, ((IPEndPoint)socket.RemoteEndPoint!).Address);
                _ = ServeAsync(link);
            }
            catch (Exception exception) when (!_stop.IsCancellationRequested)
            {
                _log.Write($"A client could not connect: {exception.Message}");
                await Task.Delay(PauseAfterFailure);
            }
            catch (Exception)
            {
                // The server stops.
            }
        }
    }

    private async Task ServeAsync(PlayerLink link)
    {
        try
        {
            await link.ReadAsync(message => lobby.Receive(link, message));
        }
        catch (Exception exception)
        {
            _log.Write($"A client was sent away: {exception.Message}");
        }

        lobby.End(link);
        _links.Remove(link);
    }

    private async Task KeepTimeAsync()
    {
        using var timer = new PeriodicTimer(TimeSpan.FromMilliseconds(Precision), options.Clock);
        while (!_stop.IsCancellationRequested)
        {
            await timer.WaitForNextTickAsync();
            try
            {
                var pause = Math.Ceiling(lobby.Update()?.TotalMilliseconds ?? Precision);
                timer.Period = TimeSpan.FromMilliseconds(Math.Clamp(pause, FramePrecision, Precision));
                foreach (var link in _links.All.Where(link => link.IsLost(options.Clock.GetElapsedTime(0))))
                    link.Dispose();
            }
            catch (Exception exception)
            {
                options.Log($"The lobby has failed: {exception}");
            }
        }
    }
}
