namespace Hexbond.Engine.Binding;

/// <summary>An interaction request that says all by being raised, such as "close yourself".</summary>
public sealed class InteractionSignal
{
    public event Action? Raised;

    public void Raise() => Raised?.Invoke();
}
