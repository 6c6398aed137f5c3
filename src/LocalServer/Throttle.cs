using System.Threading.RateLimiting;

namespace Hexbond.LocalServer;

/// <summary>Lets everybody do something a number of times at once, and then only now and then.</summary>
/// <param name="atOnce">How often at once. An idle one may save up to it again.</param>
/// <param name="again">How often in each interval after that.</param>
internal sealed class Throttle<T>(int atOnce, int again, TimeSpan interval) : IDisposable where T : notnull
{
    private const int MaxWaiting = 1000;

    private readonly PartitionedRateLimiter<T> _limiter = PartitionedRateLimiter.Create<T, T>(who =>
        RateLimitPartition.GetTokenBucketLimiter(who, _ => new()
        {
            TokenLimit = atOnce,
            TokensPerPeriod = again,
            ReplenishmentPeriod = interval,
            QueueLimit = MaxWaiting,
            QueueProcessingOrder = QueueProcessingOrder.NewestFirst, // nobody honest stands behind a flood
        }));

    /// <returns>False when too many wait for the same turn.</returns>
    public async ValueTask<bool> WaitAsync(T who, CancellationToken cancel = default)
    {
        using var turn = await _limiter.AcquireAsync(who, cancellationToken: cancel);
        return turn.IsAcquired;
    }

    public void Dispose() => _limiter.Dispose();
}
