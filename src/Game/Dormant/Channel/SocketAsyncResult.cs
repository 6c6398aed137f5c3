using Hexbond.Game.Dormant.Channel.Packets;
using Hexbond.Protocol.Dormant.Opcode;

namespace Hexbond.Game.Dormant.Channel;

/// <summary>A packet on its way, from the moment it is queued to its response. The first completion counts.</summary>
/// <param name="timeout">In milliseconds. Up to a second is too short to be meant, and gives the default.</param>
public sealed class SocketAsyncResult(Packet request, TimeProvider clock, int timeout = 0) : IAsyncResult
{
    public const int DefaultTimeout = 10_000;

    // Never inline: whoever completes it holds the channel's lock, and is often a socket's thread.
    private readonly TaskCompletionSource<IRpcResponse?> _response =
        new(TaskCreationOptions.RunContinuationsAsynchronously);

    private readonly long _sentTime = clock.GetTimestamp();
    private readonly int _timeout = timeout > 1000 ? timeout : DefaultTimeout;

    public Packet Request => request;
    public Task<IRpcResponse?> Response => _response.Task;
    public bool IsTimeout => (long)clock.GetElapsedTime(_sentTime).TotalMilliseconds > _timeout;
    public bool IsCompleted => Response.IsCompleted;

    object? IAsyncResult.AsyncState => null;
    bool IAsyncResult.CompletedSynchronously => false;
    WaitHandle IAsyncResult.AsyncWaitHandle => throw new NotSupportedException("Await the response instead.");

    public void Complete(IRpcResponse response) => _response.TrySetResult(response);

    /// <summary>The packet could not be sent.</summary>
    public void Complete(Exception exception) => _response.TrySetException(exception);

    /// <summary>No response will come.</summary>
    public void CompleteTimeOut() => _response.TrySetResult(null);
}
