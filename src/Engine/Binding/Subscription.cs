namespace Hexbond.Engine.Binding;

/// <summary>Something that goes on until it is disposed, and then ends once.</summary>
public sealed class Subscription(Action end) : IDisposable
{
    private Action? _end = end;

    public void Dispose() => Interlocked.Exchange(ref _end, null)?.Invoke();
}
