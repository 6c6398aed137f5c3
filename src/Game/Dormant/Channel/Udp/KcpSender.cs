namespace Hexbond.Game.Dormant.Channel.Udp;

/// <summary>
/// The outgoing half of a conversation: sends pieces as the windows allow, and again until they arrive.
/// </summary>
internal sealed class KcpSender(uint firstSequence)
{
    private readonly Queue<Piece> _unsent = [];
    private readonly List<Piece> _inFlight = [];
    private uint _nextSequence = firstSequence;
    private float _congestionWindow = 1;

    public RetransmissionTimer Timer { get; } = new();

    /// <summary>In segments.</summary>
    public int Window { get; set; } = 32;

    /// <summary>The room that the peer last said it had.</summary>
    public int RemoteWindow { get; private set; } = KcpControlBlock.MaxPieces;

    /// <summary>After so many acknowledgements of later pieces, a piece counts as lost; 0 means never.</summary>
    public int FastResend { get; set; }

    public bool ControlsCongestion { get; set; } = true;
    public int WaitingCount => _unsent.Count + _inFlight.Count;

    private uint Oldest => _inFlight.Count > 0 ? _inFlight[0].Sequence : _nextSequence;

    public void Enqueue(ReadOnlySpan<byte> data, byte following) =>
        _unsent.Enqueue(new Piece(data.ToArray(), following));

    /// <summary>Learns from a segment of the peer what has arrived there.</summary>
    public void Observe(KcpSegment segment, uint now)
    {
        RemoteWindow = segment.Window;
        var before = _inFlight.Count;
        if (segment.Command == KcpCommand.Acknowledge)
            Acknowledge(segment, now);
        if (segment.FirstMissing - Oldest is var arrived and > 0 && arrived <= _nextSequence - Oldest)
            _inFlight.RemoveAll(piece => piece.Sequence.IsBefore(segment.FirstMissing));
        _congestionWindow = Math.Min(Window, _congestionWindow + (before - _inFlight.Count) / _congestionWindow);
    }

    /// <summary>Hands over the pieces that are new or seem to be lost.</summary>
    public void Flush(uint now, Action<Piece> send)
    {
        var window = Math.Min(ControlsCongestion ? (int)_congestionWindow : Window, RemoteWindow);
        while (_nextSequence - Oldest < window && _unsent.TryDequeue(out var next))
        {
            next.Sequence = _nextSequence++;
            _inFlight.Add(next);
        }

        var sawLoss = false;
        foreach (var piece in _inFlight)
        {
            var isNew = piece.Timeout == 0;
            var isOverdue = now - piece.SentAt >= piece.Timeout;
            if (!isOverdue && (FastResend == 0 || piece.Overtaken < FastResend))
                continue;
            sawLoss |= !isNew;
            piece.Timeout = isOverdue && !isNew ? Timer.BackOff(piece.Timeout) : Timer.Timeout;
            (piece.SentAt, piece.Overtaken) = (now, 0);
            send(piece);
        }

        if (sawLoss)
            _congestionWindow = Math.Max(1, _congestionWindow / 2);
    }

    private void Acknowledge(KcpSegment acknowledgement, uint now)
    {
        var index = _inFlight.FindIndex(piece => piece.Sequence == acknowledgement.Sequence);
        if (index < 0)
            return;
        Timer.AddRoundTrip((int)(now - acknowledgement.Timestamp));
        _inFlight.RemoveAt(index);
        for (var earlier = 0; earlier < index; earlier++)
        {
            // A piece that was sent again meanwhile can't have been overtaken by this one.
            if (!acknowledgement.Timestamp.IsBefore(_inFlight[earlier].SentAt))
                _inFlight[earlier].Overtaken++;
        }
    }

    internal sealed class Piece(byte[] data, byte following)
    {
        public byte[] Data => data;
        public byte Following => following;
        public uint Sequence { get; set; }
        public uint SentAt { get; set; }

        /// <summary>
        /// How many milliseconds after <see cref="SentAt"/> it is sent again; 0 before the first time.
        /// </summary>
        public int Timeout { get; set; }

        public int Overtaken { get; set; }
    }
}
