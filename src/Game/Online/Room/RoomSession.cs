using Google.Protobuf;
using Hexbond.Engine.Logging;
using Hexbond.Game.Online.Link;
using Hexbond.Protocol;
using Hexbond.Protocol.Link;

namespace Hexbond.Game.Online.Room;

/// <summary>
/// One link to the room server as the main thread sees it: nothing blocks, what is sent waits for the handshake,
/// and what arrives waits in <see cref="Messages"/>. The next link takes a new session, and so a new queue.
/// </summary>
internal sealed class RoomSession : IDisposable
{
    private static readonly TimeSpan ReplyLimit = TimeSpan.FromSeconds(8);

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
    private readonly VantorClient _client;
    private readonly TaskCompletionSource _finished = new();
    private List<Action>? _unsent = [];
    private bool _hasWorked;

    public RoomSession(Task<ServerSettings> server, Log log, TimeProvider clock)
    {
        (_log, _clock, _client) = (log, clock, new(log, clock));
        foreach (var (route, cmd) in Pushes)
            _client.On(route, body => Messages.Add(new(cmd, body)));
        Opened = OpenAsync(server);
    }

    public MsgQueue Messages { get; } = new();

    /// <summary>Completes when the link works or has failed.</summary>
    public Task Opened { get; }

    public bool HasEnded => _client.NetWorkState >= NetWorkState.DISCONNECTED;

    /// <summary>The link has worked, and has ended without this session being disposed.</summary>
    public bool IsLost => _hasWorked && HasEnded && !_finished.Task.IsCompleted;

    /// <summary>Whether something has been sent that no <see cref="Ping"/> has followed.</summary>
    public bool HasUnconfirmed { get; private set; }

    public void Notify(string route, IMessage body) => WhenOpen(() => _client.Notify(route, body.ToByteArray()));

    /// <param name="answered">Runs on the socket's thread.</param>
    public void Request(string route, IMessage body, Action<byte[]> answered) =>
        WhenOpen(() => _client.Request(route, body.ToByteArray(), answered));

    /// <summary>Sends a request whose reply is queued.</summary>
    public void Request(string route, IMessage body, CMD cmd) =>
        Request(route, body, reply => Messages.Add(new(cmd, reply)));

    /// <returns>The reply, once it has been handled; null when none comes in time.</returns>
    public async Task<T?> RequestAsync<T>(string route, IMessage body, CMD cmd) where T : class, IMessage
    {
        await Opened;
        if (!_hasWorked)
            return null;
        var arrived = new TaskCompletionSource();
        var handled = new TaskCompletionSource<IMessage?>();
        Request(route, body, reply =>
        {
            var msg = new Msg(cmd, reply, handled.SetResult);
            arrived.SetResult();
            Messages.Add(msg);
        });

        // The limit is the server's: a reply that waits in the queue of a stalled client has come in time.
        await Task.WhenAny(handled.Task, _finished.Task, Task.Delay(ReplyLimit, _clock));
        if (arrived.Task.IsCompleted)
            await Task.WhenAny(handled.Task, _finished.Task);
        return handled.Task.IsCompleted ? (T?)await handled.Task : null;
    }

    /// <summary>Goes once round an open link; the server answers in order.</summary>
    public Task Ping()
    {
        var back = new TaskCompletionSource();
        HasUnconfirmed = false;
        _client.Request(RoomRoutes.FrameInfo, [], _ => back.SetResult(), back.SetResult);
        return back.Task;
    }

    /// <summary>Ends a link that can't be trusted any more. It counts as lost.</summary>
    public void Break(string reason)
    {
        _log.Warning(reason);
        _client.Disconnect();
    }

    public void Dispose()
    {
        _client.Dispose();
        _finished.TrySetResult();
    }

    private async Task OpenAsync(Task<ServerSettings> server)
    {
        var (host, port, _, _, _) = await server;
        if (HasEnded)
            return;
        _hasWorked = await _client.Init(NetConfig.IP_Outer is { Length: > 0 } named ? named : host, port, Handshake);
        _unsent!.ForEach(send => send());
        _unsent = null;
    }

    private void Handshake()
    {
        _log.Info("Init Client Done");
        _client.Connect(_ => { });
    }

    private void WhenOpen(Action send)
    {
        HasUnconfirmed = true;
        if (_unsent is null)
            send();
        else
            _unsent.Add(send);
    }
}
