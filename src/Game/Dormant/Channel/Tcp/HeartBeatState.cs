namespace Hexbond.Game.Dormant.Channel.Tcp;

/// <summary>Counts the intervals that end without a packet having been received.</summary>
internal sealed class HeartBeatState
{
    /// <summary>In seconds.</summary>
    public const float DefaultHeartBeatInterval = 30;

    private float _elapseSeconds;
    private int _missCount;

    /// <param name="missedBefore">How many intervals had ended before, since the last packet.</param>
    /// <returns>Whether an interval has just ended.</returns>
    public bool Advance(float seconds, out int missedBefore)
    {
        missedBefore = _missCount;
        _elapseSeconds += seconds;
        if (_elapseSeconds < DefaultHeartBeatInterval)
            return false;
        _elapseSeconds = 0;
        _missCount++;
        return true;
    }

    public void Reset(bool resetHeartBeatElapseSeconds)
    {
        _missCount = 0;
        if (resetHeartBeatElapseSeconds)
            _elapseSeconds = 0;
    }
}
