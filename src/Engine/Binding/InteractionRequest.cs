namespace Hexbond.Engine.Binding;

/// <summary>
/// How a view model asks its view to do something, without knowing it: close, open another window, ask the player.
/// </summary>
public sealed class InteractionRequest<T>
{
    public event Action<Interaction<T>>? Raised;

    /// <param name="answered">Called when the view is done; it may have changed the payload.</param>
    public void Raise(T payload, Action<T>? answered = null) =>
        Raised?.Invoke(new Interaction<T>(payload, () => answered?.Invoke(payload)));
}

/// <summary>One request to a view: what it is about, and how the view says that it is done.</summary>
public sealed record Interaction<T>(T Payload, Action Answer);

/// <summary>An interaction request that says all by being raised, such as "close yourself".</summary>
public sealed class InteractionSignal
{
    public event Action? Raised;

    public void Raise() => Raised?.Invoke();
}
