namespace Hexbond.Game.Tests.Dormant.Channel.Peers;

/// <summary>A bad network: a fraction of the datagrams is lost, doubled, or held back behind the next.</summary>
internal sealed class LossyLink(double fraction, int seed)
{
    private readonly Random _random = new(seed);
    private Action? _heldBack;

    public void Carry(Action deliver)
    {
        var (earlier, fate) = (_heldBack, _random.NextDouble() < fraction ? _random.Next(3) : -1);
        _heldBack = fate == 0 ? deliver : null;
        for (var copies = fate switch { -1 => 1, 1 => 2, _ => 0 }; copies > 0; copies--)
            deliver();
        earlier?.Invoke();
    }
}
