namespace Hexbond.Game.Online.Link;

/// <summary>Sends a heartbeat every interval, until the server has left two of them unanswered.</summary>
internal sealed class HeartBeatService : IDisposable
{
    private static readonly TimeSpan Tolerance = TimeSpan.FromMilliseconds(10);

    private readonly TimeSpan _interval;
    private readonly TimeProvider _time;
    private readonly Action _send;
    private readonly Action _lost;
    private readonly ITimer _timer;
    private long _lastTime;

    public HeartBeatService(TimeSpan interval, TimeProvider time, Action send, Action lost)
    {
        (_interval, _time, _send, _lost) = (interval, time, send, lost);
        _lastTime = time.GetTimestamp();
        _timer = time.CreateTimer(_ => Beat(), null, interval, interval);
    }

    /// <summary>The server has sent a heartbeat.</summary>
    public void OnHeartbeat() => Volatile.Write(ref _lastTime, _time.GetTimestamp());

    public void Dispose() => _timer.Dispose();

    private void Beat()
    {
        var silence = _time.GetElapsedTime(Volatile.Read(ref _lastTime));
        if (silence < 2 * _interval - Tolerance)
            _send();
        else
            _lost();
    }
}
