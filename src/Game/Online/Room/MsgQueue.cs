using System.Diagnostics.CodeAnalysis;
using Hexbond.Protocol.PbAshvale;

namespace Hexbond.Game.Online.Room;

/// <summary>The socket's thread adds the server's messages, and the main thread takes one a frame.</summary>
internal sealed class MsgQueue
{
    /// <summary>
    /// Far fewer frame pushes than <see cref="FrameFeed"/> still shows, or a slow machine would catch up all the time.
    /// </summary>
    private const int MaxBacklog = 7;

    private readonly Lock _lock = new();
    private readonly Queue<Msg> _queue = new(50);

    public void Add(Msg msg)
    {
        lock (_lock)
            _queue.Enqueue(msg);
    }

    /// <summary>
    /// After a stall the frame pushes that have piled up come out as one, or a slow machine would never catch up.
    /// </summary>
    public bool TryTake([NotNullWhen(true)] out Msg? msg)
    {
        lock (_lock)
        {
            var isBacklog = _queue.Count > MaxBacklog;
            if (!_queue.TryDequeue(out msg))
                return false;
            if (isBacklog && msg.Body is onFrameMsgNotify push)
            {
                for (; _queue.TryPeek(out var next) && next.Body is onFrameMsgNotify later; _queue.Dequeue())
                    push.Frames.AddRange(later.Frames);
            }

            return true;
        }
    }
}
