using Hexbond.Protocol.Link;

namespace Hexbond.Game.Online.Link;

/// <summary>Who waits for which response, and who listens to which push.</summary>
internal sealed class EventManager
{
    private readonly Lock _lock = new();
    private readonly Dictionary<uint, (Action<byte[]> Answered, Action? Ended)> _callBackMap = [];
    private readonly Dictionary<string, List<Action<byte[]>>> _eventMap = [];
    private bool _ended;

    public void AddHandler(string route, Action<byte[]> handler)
    {
        lock (_lock)
        {
            if (!_eventMap.TryGetValue(route, out var handlers))
                _eventMap.Add(route, handlers = []);
            handlers.Add(handler);
        }
    }

    /// <returns>False when the link has ended, so that no response can come.</returns>
    public bool TryAddCallBack(uint id, Action<byte[]> answered, Action? ended)
    {
        lock (_lock)
            return !_ended && _callBackMap.TryAdd(id, (answered, ended));
    }

    /// <summary>
    /// Each callback receives one response; handlers receive every push, in the order of their adding.
    /// </summary>
    /// <returns>Null for a message that nobody can have asked for.</returns>
    public Action<byte[]>[]? ReceiversOf(Message message)
    {
        lock (_lock)
        {
            return message.Type switch
            {
                MessageType.MSG_PUSH => _eventMap.TryGetValue(message.Route, out var handlers) ? [.. handlers] : [],
                MessageType.MSG_RESPONSE =>
                    _callBackMap.Remove(message.Id, out var callBack) ? [callBack.Answered] : null,
                _ => null,
            };
        }
    }

    /// <summary>Forgets everybody.</summary>
    /// <returns>What those want to run who still waited for a response.</returns>
    public Action[] End()
    {
        lock (_lock)
        {
            _ended = true;
            Action[] waiting = [.. _callBackMap.Values.Select(callBack => callBack.Ended).OfType<Action>()];
            _callBackMap.Clear();
            _eventMap.Clear();
            return waiting;
        }
    }
}
