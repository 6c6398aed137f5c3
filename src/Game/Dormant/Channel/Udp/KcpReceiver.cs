namespace Hexbond.Game.Dormant.Channel.Udp;

/// <summary>
/// The incoming half of a conversation: puts pieces in order and joins them. It holds one window at most.
/// </summary>
internal sealed class KcpReceiver(uint firstSequence)
{
    private readonly Dictionary<uint, Piece> _early = [];
    private readonly Queue<Piece> _inOrder = [];

    /// <summary>In segments.</summary>
    public int Window { get; set; } = KcpControlBlock.MaxPieces;

    public int FreeWindow => Math.Max(0, Window - _inOrder.Count);
    public uint FirstMissing { get; private set; } = firstSequence;

    /// <summary>How many pieces the next message has, or 0 while some are missing.</summary>
    private int WholePieces =>
        _inOrder.TryPeek(out var first) && first.Following < _inOrder.Count ? first.Following + 1 : 0;

    /// <returns>
    /// Whether to acknowledge it: true for a repeat, too, since the first acknowledgement may be lost.
    /// </returns>
    public bool Accept(KcpSegment segment, ReadOnlySpan<byte> data)
    {
        if (segment.Sequence.IsBefore(FirstMissing))
            return true;
        if (segment.Sequence - FirstMissing >= FreeWindow)
            return false;
        _early.TryAdd(segment.Sequence, new Piece(data.ToArray(), segment.Following));
        for (; _early.Remove(FirstMissing, out var piece); FirstMissing++)
            _inOrder.Enqueue(piece);
        return true;
    }

    /// <returns>The size of the next whole message, or -1.</returns>
    public int PeekSize() => WholePieces == 0 ? -1 : _inOrder.Take(WholePieces).Sum(piece => piece.Data.Length);

    /// <returns>The message's size; -1 when there is none, -2 when it doesn't fit.</returns>
    public int Receive(Span<byte> buffer)
    {
        var size = PeekSize();
        if (size > buffer.Length)
            return -2;
        for (var left = WholePieces; left > 0; left--)
        {
            var data = _inOrder.Dequeue().Data;
            data.CopyTo(buffer);
            buffer = buffer[data.Length..];
        }

        return size;
    }

    private readonly record struct Piece(byte[] Data, byte Following);
}
