using Google.Protobuf;
using Hexbond.Engine.Logging;
using Hexbond.Game.App;
using Hexbond.Game.Online.Link;
using Hexbond.Protocol;
using Hexbond.Protocol.Link;

namespace Hexbond.Game.Online.Room;

/// <summary>
/// One link to the room server as the main thread sees it: nothing blocks, what is sent waits for the handshake,
/// and what arrives waits in <see cref="Messages"/>. The next link takes a new session, and so a new queue.
/// </summary>
public sealed class RoomSession : IDisposable
{
    /// <summary>How long the server may take to answer.</summary>
    public static readonly TimeSpan ReplyLimit = TimeSpan.FromSeconds(8);

    private static readonly (string Route, CMD Cmd)[] Pushes =
    [
        (RoomRoutes.OnJoinRoom, CMD.RspJoinRoom),
        (RoomRoutes.OnProgress, CMD.NtfLoad),
        (RoomRoutes.OnStartGame, CMD.RspBattleStart),
        (RoomRoutes.OnFrameMsg, CMD.NtfOpKey),
        (RoomRoutes.OnLeaveRoom, CMD.RspLeaveRoom),
        (RoomRoutes.OnGameResult, CMD.NtfGameResult),
    ];

    private readonly Log _log;
    private readonly TimeProvider _clock;
    private readonly TaskCompletionSource _finished = new();
    private List<Action>? _unsent = [];
    private bool _hasWorked;

    public RoomSession(Task<ServerSettings> server, Log log, TimeProvider clock)
    {
        (_log, _clock, Client) = (log, clock, new(log, clock));
        foreach (var (route, cmd) in Pushes)
            Client.On(route, body => Receive(cmd, body));
        Opened = OpenAsync(server);
    }

    public VantorClient Client { get; }

    /// <summary>Completes when the link works or has failed.</summary>
    public Task Opened { get; }

    public bool HasEnded => Client.NetWorkState >= NetWorkState.DISCONNECTED;

    /// <summary>The link has worked, and has ended without this session being disposed.</summary>
    public bool IsLost => _hasWorked && HasEnded && !_finished.Task.IsCompleted;

    /// <summary>Tells the server from others, once it has been found.</summary>
    public string AppId { get; private set; } = "";

    /// <summary>The requests and notifies so far, with those that wait for the handshake.</summary>
    public int SentCount { get; private set; }

    internal MsgQueue Messages { get; } = new();

    public void Notify(string route, IMessage body) => WhenOpen(() => Client.Notify(route, body.ToByteArray()));

    /// <param name="answered">Runs on the socket's thread.</param>
    public void Request(string route, IMessage body, Action<byte[]> answered) =>
        WhenOpen(() => Client.Request(route, body.ToByteArray(), answered));

    /// <summary>Sends a request whose reply is queued.</summary>
    internal void Request(string route, IMessage body, CMD cmd) => Request(route, body, reply => Receive(cmd, reply));

    /// <returns>The reply, once it has been handled; null when none comes in time.</returns>
    internal async Task<T?> RequestAsync<T>(string route, IMessage body, CMD cmd) where T : class, IMessage
    {
        await Opened;
        if (!_hasWorked)
            return null;
        var arrived = new TaskCompletionSource();
        var handled = new TaskCompletionSource<IMessage?>();
        Request(route, body, reply =>
        {
            arrived.SetResult();
            Receive(cmd, reply, handled.SetResult);
        });

        // The limit is the server's: a reply that waits in the queue of a stalled client has come in time.
        await Task.WhenAny(handled.Task, _finished.Task, Task.Delay(ReplyLimit, _clock));
        if (arrived.Task.IsCompleted)
            await Task.WhenAny(handled.Task, _finished.Task);
        return handled.Task.IsCompleted ? (T?)await handled.Task : null;
    }

    /// <summary>Ends a link that can't be trusted any more. It counts as lost.</summary>
    public void Break(string reason)
    {
        _log.Warning(reason);
        Client.Disconnect();
    }

    public void Dispose()
    {
        Client.Dispose();
        _finished.TrySetResult();
    }

    private async Task OpenAsync(Task<ServerSettings> server)
    {
        (var host, var port, _, AppId, _) = await server;
        if (HasEnded)
            return;
        _hasWorked = await Client.Init(NetConfig.IP_Outer is { Length: > 0 } named ? named : host, port, Handshake);
        _unsent!.ForEach(send => send());
        _unsent = null;
    }

    private void Handshake()
    {
        _log.Info("Init Client Done");
        Client.Connect(_ => { });
    }

    /// <summary>No message may be skipped: a client that lacks a frame's inputs plays another battle.</summary>
    private void Receive(CMD cmd, byte[] body, Action<IMessage?>? callback = null)
    {
        try
        {
            Messages.Add(new(cmd, body, callback));
        }
        catch (InvalidProtocolBufferException exception)
        {
            Break($"The server's {cmd} can't be read. {exception.Message}");
        }
    }

    private void WhenOpen(Action send)
    {
        SentCount++;
        if (_unsent is null)
            send();
        else
            _unsent.Add(send);
    }
}
