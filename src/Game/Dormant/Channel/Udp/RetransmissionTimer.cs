namespace Hexbond.Game.Dormant.Channel.Udp;

/// <summary>
/// How long to wait for an acknowledgement, in milliseconds: the smoothed round-trip time plus four times its
/// deviation, as TCP has it.
/// </summary>
internal sealed class RetransmissionTimer
{
    private const int Initial = 200;
    private const int Longest = 60_000;

    private float? _smoothed;
    private float _deviation;

    public int Minimum { get; set; } = 100;

    /// <summary>Backs off by half instead of doubling, which trades bandwidth for delay.</summary>
    public bool NoDelay { get; set; }

    public int Timeout => Math.Clamp(Math.Max(Minimum, (int?)(_smoothed + 4 * _deviation) ?? Initial), 1, Longest);

    public int BackOff(int timeout) => Math.Min(Longest, timeout + (NoDelay ? (timeout + 1) / 2 : timeout));

    public void AddRoundTrip(int milliseconds)
    {
        if (milliseconds is < 0 or > Longest)
            return;
        if (_smoothed is not { } smoothed)
        {
            (_smoothed, _deviation) = (milliseconds, milliseconds / 2f);
            return;
        }

        _deviation = float.Lerp(_deviation, Math.Abs(milliseconds - smoothed), 1 / 4f);
        _smoothed = float.Lerp(smoothed, milliseconds, 1 / 8f);
    }
}
