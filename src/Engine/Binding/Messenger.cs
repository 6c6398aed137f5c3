namespace Hexbond.Engine.Binding;

/// <summary>
/// Carries messages between parts that don't know each other, by type and, if wanted, by a named channel.
/// Subscribers get them in the order in which they subscribed.
/// </summary>
public sealed class Messenger
{
    private readonly Dictionary<(Type, string), List<Delegate>> _subscribers = [];

    /// <summary>How many subscriptions there are, of all types.</summary>
    public int Count => _subscribers.Values.Sum(handlers => handlers.Count);

    /// <returns>What ends the subscription when it is disposed.</returns>
    public IDisposable Subscribe<T>(Action<T> handler, string channel = "")
    {
        if (!_subscribers.TryGetValue((typeof(T), channel), out var handlers))
            _subscribers[(typeof(T), channel)] = handlers = [];
        handlers.Add(handler);
        return new Subscription(() => handlers.Remove(handler));
    }

    public void Publish<T>(T message, string channel = "")
    {
        if (!_subscribers.TryGetValue((typeof(T), channel), out var handlers))
            return;
        foreach (var handler in handlers.ToArray())
        {
            // An earlier handler may just have ended this subscription.
            if (handlers.Contains(handler))
                ((Action<T>)handler)(message);
        }
    }
}
