using System.Threading.RateLimiting;

namespace Hexbond.LocalServer;

/// <summary>Lets everybody do something a number of times at once, and then only now and then.</summary>
/// <param name="atOnce">How often at once. Whoever pauses may do so again.</param>
/// <param name="interval">Between two further times.</param>
internal sealed class Throttle<T>(int atOnce, TimeSpan interval) : IDisposable where T : notnull
{
    /// <summary>Clients wait no longer for an answer.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);

    private readonly PartitionedRateLimiter<T> _limiter = PartitionedRateLimiter.Create<T, T>(who =>
        RateLimitPartition.GetTokenBucketLimiter(who, _ => new()
        {
            TokenLimit = atOnce,
            TokensPerPeriod = 1,
            ReplenishmentPeriod = interval,
            QueueLimit = (int)(Patience / interval),
            QueueProcessingOrder = QueueProcessingOrder.NewestFirst, // nobody honest stands behind a flood
        }));

    /// <returns>False when the turn would come too late.</returns>
    public async ValueTask<bool> WaitAsync(T who, CancellationToken cancel)
    {
        using var turn = await _limiter.AcquireAsync(who, permitCount: 1, cancel);
        return turn.IsAcquired;
    }

    public void Dispose() => _limiter.Dispose();
}
