using Hexbond.Game.Dormant.Channel.Packets;
using Hexbond.Protocol.Dormant.Opcode;

namespace Hexbond.Game.Dormant.Channel;

/// <summary>A packet on its way, from the moment it is queued to its response.</summary>
/// <param name="callback">What the sender awaits, if it waits at all. It keeps the first outcome.</param>
/// <param name="timeout">In milliseconds. Up to a second is too short to be meant, and gives the default.</param>
public sealed class SocketAsyncResult(
    Packet request, TimeProvider clock, TaskCompletionSource<IRpcResponse?>? callback = null, int timeout = 0,
    bool inBackground = false) : IAsyncResult
{
    public const int DefaultTimeout = 10_000;

    private readonly long _sentTime = clock.GetTimestamp();
    private readonly int _timeout = timeout > 1000 ? timeout : DefaultTimeout;

    public Packet Request => request;
    public IRpcResponse? Response { get; private set; }
    public Exception? Exception { get; private set; }
    public bool IsCompleted { get; private set; }
    public bool CompletedSynchronously { get; set; }
    public bool IsTimeout => (long)clock.GetElapsedTime(_sentTime).TotalMilliseconds > _timeout;
    public bool IsMustInMainThread => !inBackground && callback is not null;

    object? IAsyncResult.AsyncState => null;
    WaitHandle IAsyncResult.AsyncWaitHandle => throw new NotSupportedException("Await the callback instead.");

    /// <summary>Tells nobody yet: <see cref="DoCallback"/> does.</summary>
    public void Complete() => IsCompleted = true;

    public void Complete(IRpcResponse response)
    {
        Response = response;
        Finish();
    }

    /// <summary>The packet could not be sent.</summary>
    public void Complete(Exception exception)
    {
        Exception = exception;
        Finish();
    }

    /// <summary>No response will come.</summary>
    public void CompleteTimeOut() => Finish();

    /// <summary>Hands the outcome to the sender, once there is one.</summary>
    public void DoCallback()
    {
        if (!IsCompleted)
            return;
        if (Exception is null)
            callback?.TrySetResult(Response);
        else
            callback?.TrySetException(Exception);
    }

    private void Finish()
    {
        Complete();
        DoCallback();
    }
}
