namespace Hexbond.Game.Dormant.Channel.Udp;

/// <summary>
/// One end of a KCP conversation: whole messages, in order, over datagrams that may be lost, doubled or swapped. It
/// knows neither socket nor clock, and belongs to one thread. Results below 0 are refusals; times are milliseconds.
/// </summary>
public sealed class KcpControlBlock
{
    /// <summary>One byte counts the pieces of a message. No receive window is smaller, so every message fits.</summary>
    public const int MaxPieces = 256;

    private const int ProbeInterval = 500;
    private const int IdleInterval = 1000;

    private readonly Action<byte[], int> _output;
    private readonly KcpSender _sender;
    private readonly KcpReceiver _receiver;
    private readonly List<KcpSegment> _toAcknowledge = [];
    private byte[] _datagram = new byte[1400];
    private int _datagramLength;
    private int _interval = 100;
    private uint _now;
    private uint? _flushedAt;
    private uint _probedAt;
    private bool _wasAskedForWindow;

    /// <param name="output">Sends the first so many bytes as one datagram. It must not call this block.</param>
    /// <param name="firstSequence">Both ends must agree on it.</param>
    public KcpControlBlock(uint conversation, Action<byte[], int> output, uint firstSequence = 0) =>
        (Conversation, _output, _sender, _receiver) = (conversation, output, new(firstSequence), new(firstSequence));

    public uint Conversation { get; }

    /// <summary>Hears why input was refused.</summary>
    public Action<string>? Log { get; set; }

    /// <summary>The segments that are not yet sent or not yet acknowledged.</summary>
    public int WaitingCount => _sender.WaitingCount;

    public int MinTimeout { get => _sender.Timer.Minimum; set => _sender.Timer.Minimum = value; }

    private int PieceSize => _datagram.Length - KcpSegment.HeaderSize;
    private bool IsIdle => WaitingCount == 0 && _toAcknowledge.Count == 0 && !_wasAskedForWindow;

    public void SetNoDelay(bool noDelay, int interval, int fastResend, bool controlsCongestion)
    {
        (_sender.Timer.NoDelay, MinTimeout) = (noDelay, noDelay ? 30 : 100);
        (_sender.FastResend, _sender.ControlsCongestion) = (Math.Max(0, fastResend), controlsCongestion);
        _interval = Math.Max(1, interval);
    }

    public void SetWindows(int send, int receive) =>
        (_sender.Window, _receiver.Window) = (Math.Max(1, send), Math.Clamp(receive, MaxPieces, ushort.MaxValue));

    /// <summary>Refused while pieces wait that were cut for the old size.</summary>
    public int SetMtu(int mtu)
    {
        if (mtu <= KcpSegment.HeaderSize || WaitingCount > 0)
            return -1;
        _datagram = new byte[mtu];
        return 0;
    }

    /// <summary>Queues a message. Refused when it is empty or has too many pieces.</summary>
    public int Send(ReadOnlySpan<byte> message)
    {
        var pieces = (message.Length + PieceSize - 1) / PieceSize;
        if (pieces is 0 or > MaxPieces)
            return -1;
        while (pieces-- > 0)
        {
            var size = Math.Min(PieceSize, message.Length);
            _sender.Enqueue(message[..size], (byte)pieces);
            message = message[size..];
        }

        return 0;
    }

    /// <inheritdoc cref="KcpReceiver.PeekSize"/>
    public int PeekSize() => _receiver.PeekSize();

    /// <inheritdoc cref="KcpReceiver.Receive"/>
    public int Receive(Span<byte> buffer) => _receiver.Receive(buffer);

    /// <summary>Takes the segments of a datagram, up to the first that is damaged.</summary>
    public int Input(ReadOnlySpan<byte> datagram)
    {
        do
        {
            if (datagram.Length < KcpSegment.HeaderSize)
                return Refuse("its header is cut short");
            var segment = KcpSegment.Read(datagram);
            datagram = datagram[KcpSegment.HeaderSize..];
            if (segment.Conversation != Conversation)
                return Refuse("it belongs to another conversation");
            if (!Enum.IsDefined(segment.Command))
                return Refuse("its command is unknown");
            if (segment.Length > datagram.Length)
                return Refuse("its data is cut short");

            _sender.Observe(segment, _now);
            _wasAskedForWindow |= segment.Command == KcpCommand.AskWindow;
            if (segment.Command == KcpCommand.Data && _receiver.Accept(segment, datagram[..(int)segment.Length]))
                _toAcknowledge.Add(segment);
            datagram = datagram[(int)segment.Length..];
        }
        while (!datagram.IsEmpty);

        return 0;
    }

    /// <summary>Tells the time, and flushes once an interval.</summary>
    public void Update(uint now)
    {
        _now = now;
        if (NextFlush(now) == now)
            Flush();
    }

    /// <summary>When <see cref="Update"/> next has something to do, unless a send or input comes first.</summary>
    public uint Check(uint now) => IsIdle ? now + IdleInterval : NextFlush(now);

    /// <summary>Sends all that is due, in as few datagrams as it takes.</summary>
    public void Flush()
    {
        _flushedAt = _now;
        foreach (var segment in _toAcknowledge)
            Append(KcpCommand.Acknowledge, segment.Timestamp, segment.Sequence);
        _toAcknowledge.Clear();

        // A peer without room has no reason to speak again, so it has to be asked.
        if (WaitingCount > 0 && _sender.RemoteWindow == 0 && _now - _probedAt >= ProbeInterval)
            Append(KcpCommand.AskWindow, _probedAt = _now);
        if (_wasAskedForWindow)
            Append(KcpCommand.TellWindow, _now);
        _wasAskedForWindow = false;

        if (WaitingCount > 0)
            _sender.Flush(_now, piece => Append(KcpCommand.Data, _now, piece.Sequence, piece.Following, piece.Data));
        SendDatagram();
    }

    private uint NextFlush(uint now) =>
        _flushedAt is { } last && now - last < _interval ? last + (uint)_interval : now;

    private void Append(
        KcpCommand command, uint timestamp, uint sequence = 0, byte following = 0, ReadOnlySpan<byte> data = default)
    {
        if (_datagramLength + KcpSegment.HeaderSize + data.Length > _datagram.Length)
            SendDatagram();
        KcpSegment segment = new(
            Conversation, command, following, (ushort)_receiver.FreeWindow,
            timestamp, sequence, _receiver.FirstMissing, (uint)data.Length);
        segment.Write(_datagram.AsSpan(_datagramLength));
        data.CopyTo(_datagram.AsSpan(_datagramLength + KcpSegment.HeaderSize));
        _datagramLength += KcpSegment.HeaderSize + data.Length;
    }

    private void SendDatagram()
    {
        if (_datagramLength > 0)
            _output(_datagram, _datagramLength);
        _datagramLength = 0;
    }

    private int Refuse(string reason)
    {
        Log?.Invoke($"A segment was refused: {reason}.");
        return -1;
    }
}
