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
