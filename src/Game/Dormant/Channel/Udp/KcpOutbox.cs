using Hexbond.Game.Dormant.Channel.Packets;
using Hexbond.Simulation;

namespace Hexbond.Game.Dormant.Channel.Udp;

/// <summary>A message that waits to be given to KCP.</summary>
public readonly record struct WaitSendBuffer(byte[] Bytes, int Length);

/// <summary>Where senders on any thread hand their messages over to the thread that owns the control block.</summary>
internal sealed class KcpOutbox
{
    private const int MaxWaitingSegments = 512;
    private const int PieceSize = KcpConnection.Mtu - KcpSegment.HeaderSize;

    private readonly Lock _lock = new();
    private readonly Queue<WaitSendBuffer> _sendBuffer = [];

    /// <summary>Those in the control block, and those that the messages here will become.</summary>
    private int _waitingSegments;

    /// <param name="isLimited">Whether to refuse it while too much waits.</param>
    /// <exception cref="KeystoneException">The message is too large, or too much waits already.</exception>
    public void Add(ReadOnlySpan<byte> message, bool isLimited)
    {
        if (message.Length > Packe.MaxPacketSize)
            throw NetworkChannelHelper.TooLarge(message.Length);
        lock (_lock)
        {
            if (isLimited && _waitingSegments > MaxWaitingSegments)
                throw new KeystoneException($"More than {MaxWaitingSegments} segments wait to be sent.");
            _waitingSegments += (message.Length + PieceSize - 1) / PieceSize;
            _sendBuffer.Enqueue(new WaitSendBuffer(message.ToArray(), message.Length));
        }
    }

    public void MoveTo(KcpHandle kcp)
    {
        lock (_lock)
        {
            while (_sendBuffer.TryDequeue(out var message))
                Kcp.KcpSend(kcp, message.Bytes, 0, message.Length);
            _waitingSegments = Kcp.KcpWaitsnd(kcp);
        }
    }
}
