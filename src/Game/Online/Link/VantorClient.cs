using Hexbond.Engine.Logging;
using Hexbond.Protocol.Link;

namespace Hexbond.Game.Online.Link;

/// <summary>
/// The link to the room server. Callbacks and handlers run on the thread that reads the socket. A client serves one
/// connection; the next one takes a new client.
/// </summary>
public sealed class VantorClient : IDisposable
{
    private readonly Log _log;
    private readonly RoomConnection _connection;
    private readonly EventManager _eventManager = new();
    private MessageProtocol _messageProtocol = new();
    private Action<byte[]>? _handshakeCallback;
    private uint _reqId;

    public VantorClient(Log log, TimeProvider? clock = null)
    {
        _log = log;
        _connection = new(log, clock ?? TimeProvider.System)
        {
            Accepted = BeginWork,
            DataReceived = Dispatch,
            StateChanged = ChangeState,
        };
    }

    /// <summary>Told every new state, on any thread.</summary>
    public event Action<NetWorkState>? NetWorkStateChangedEvent;

    /// <summary>Told once how the link ended, on any thread.</summary>
    public event Action<NetWorkState>? Ended;

    public NetWorkState NetWorkState => _connection.State;

    /// <inheritdoc cref="RoomConnection.IsKicked"/>
    public bool IsKicked => _connection.IsKicked;

    /// <summary>Connects, then runs the callback, which is to call <see cref="Connect"/>.</summary>
    /// <returns>Whether the link works: false when it has ended, which it also does when it takes too long.</returns>
    public Task<bool> Init(string host, int port, Action callback) => _connection.OpenAsync(host, port, callback);

    /// <summary>Sends the handshake. The callback receives the server's reply as it came, before any push.</summary>
    /// <returns>False when there is no connection.</returns>
    public bool Connect(Action<byte[]> handshakeCallback)
    {
        _handshakeCallback = handshakeCallback;
        return _connection.Handshake();
    }

    /// <param name="action">Receives the body of the response.</param>
    /// <param name="ended">Runs instead if the link ends first.</param>
    public void Request(string route, byte[] body, Action<byte[]> action, Action? ended = null)
    {
        var id = Interlocked.Increment(ref _reqId);
        var request = _messageProtocol.Encode(new(MessageType.MSG_REQUEST, id, route, body));
        if (_eventManager.TryAddCallBack(id, action, ended))
            _connection.Send(request);
        else
            ended?.Invoke();
    }

    public void Notify(string route, byte[] body) =>
        _connection.Send(_messageProtocol.Encode(new(MessageType.MSG_NOTIFY, 0, route, body)));

    /// <summary>Adds a handler for a push of the server.</summary>
    public void On(string eventName, Action<byte[]> action) => _eventManager.AddHandler(eventName, action);

    public void Disconnect() => _connection.End(NetWorkState.DISCONNECTED, "closed by this client");

    public void Dispose() => Disconnect();

    private void BeginWork(HandshakeSettings settings, byte[] reply)
    {
        _messageProtocol = new(settings.Dict);
        _handshakeCallback?.Invoke(reply);
    }

    private void Dispatch(byte[] data)
    {
        if (!_messageProtocol.TryDecode(data, out var message)
            || _eventManager.ReceiversOf(message) is not { } receivers)
        {
            _log.Error("msg is null error");
            return;
        }

        foreach (var receiver in receivers)
            _log.Guard(() => receiver(message.Data));
    }

    private void ChangeState(NetWorkState state)
    {
        _log.Guard(() => NetWorkStateChangedEvent?.Invoke(state));
        if (state < NetWorkState.DISCONNECTED)
            return;
        foreach (var ended in _eventManager.End())
            _log.Guard(ended);
        Ended?.Invoke(state);
    }
}
