using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Hexbond.LocalServer.Rooms;

/// <summary>Takes the clients' links, and keeps the lobby's time.</summary>
internal sealed class RoomServer(Lobby lobby, ServerOptions options) : IDisposable
{
    /// <summary>How many milliseconds late frames may leave, and anything else may happen.</summary>
    private const int FramePrecision = 2, Precision = 50;

    /// <summary>The oldest link without a login goes when there are more. An honest one then connects anew.</summary>
    private const int MaxStrangers = 1000;

    private static readonly TimeSpan PauseAfterFailure = TimeSpan.FromMilliseconds(100);

    private readonly TcpListener _listener = new(options.Address, options.RoomPort);
    private readonly CancellationTokenSource _stop = new();

    /// <summary>Each with its number.</summary>
    private readonly ConcurrentDictionary<PlayerLink, long> _links = [];

    private readonly SemaphoreSlim _strangersTurn = new(1);
    private readonly SemaphoreSlim _usersTurn = new(1);

    private long _lastNumber;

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
        foreach (var link in _links.Keys)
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
                _ = ServeAsync(new(socket, options, _strangersTurn, _usersTurn));
                LimitStrangers();
            }
            catch (Exception exception) when (!_stop.IsCancellationRequested)
            {
                options.Log($"A client could not connect: {exception.Message}");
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
        _links[link] = ++_lastNumber;
        try
        {
            await link.ReadAsync(message => lobby.Receive(link, message));
        }
        catch (Exception exception)
        {
            options.Log($"A client was sent away: {exception.Message}");
        }

        lobby.End(link);
        _links.TryRemove(link, out _);
    }

    private void LimitStrangers()
    {
        if (_links.Count <= MaxStrangers)
            return;
        KeyValuePair<PlayerLink, long>[] strangers = [.. _links.Where(link => link.Key.Uid == 0)];
        if (strangers.Length > MaxStrangers)
            strangers.MinBy(link => link.Value).Key.Dispose();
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
                foreach (var link in _links.Keys.Where(link => link.IsLost(options.Clock.GetElapsedTime(0))))
                    link.Dispose();
            }
            catch (Exception exception)
            {
                options.Log($"The lobby has failed: {exception}");
            }
        }
    }
}
