using Hexbond.Simulation;

namespace Hexbond.Game.Dormant.Channel;

/// <summary>
/// A queue of bytes in chunks. Stored bytes never move, and chunks that were read empty are used again, so a buffer in
/// steady use allocates nothing. One operation at a time.
/// </summary>
public sealed class CircularBuffer : Stream
{
    public const int ChunkSize = 8192;

    private readonly Queue<byte[]> _chunks = [];
    private readonly Queue<byte[]> _cache = [];
    private byte[] _last = [];

    public CircularBuffer() => AddLast();

    /// <summary>Where <see cref="First"/> is read next.</summary>
    public int FirstIndex { get; set; }

    /// <summary>Where <see cref="Last"/> is written next.</summary>
    public int LastIndex { get; set; }

    public byte[] First => _chunks.Count == 0 ? Last : _chunks.Peek();

    public byte[] Last
    {
        get
        {
            if (_chunks.Count == 0)
                AddLast();
            return _last;
        }
    }

    public override bool CanRead => true;
    public override bool CanSeek => false;
    public override bool CanWrite => true;
    public override long Length => _chunks.Count == 0 ? 0 : (_chunks.Count - 1) * ChunkSize + LastIndex - FirstIndex;

    /// <summary>Only stored: reads and writes neither use nor change it.</summary>
    public override long Position { get; set; }

    public void AddLast() => _chunks.Enqueue(_last = _cache.TryDequeue(out var chunk) ? chunk : new byte[ChunkSize]);

    public void RemoveFirst()
    {
        _cache.Enqueue(_chunks.Dequeue());
        if (_chunks.Count == 0)
            FirstIndex = LastIndex = 0; // or the next chunk would seem to be full, of old bytes
    }

    public override int Read(byte[] buffer, int offset, int count)
    {
        if (buffer.Length < offset + count)
            throw new KeystoneException($"bufferList length < coutn, buffer length: {buffer.Length} {offset} {count}");
        count = (int)Math.Clamp(count, 0, Length);
        for (var rest = buffer.AsMemory(offset, count); !rest.IsEmpty;)
        {
            var head = Head(rest.Length);
            head.CopyTo(rest);
            Consume(head.Length);
            rest = rest[head.Length..];
        }

        return count;
    }

    /// <summary>Moves exactly so many bytes into the stream.</summary>
    public void Read(Stream stream, int count)
    {
        if (Length < count)
            throw new KeystoneException($"bufferList length < count, {Length} {count}");
        while (count > 0)
        {
            var head = Head(count);
            stream.Write(head.Span);
            Consume(head.Length);
            count -= head.Length;
        }
    }

    /// <summary>Moves what the first chunk holds into the stream.</summary>
    public async Task ReadAsync(Stream stream)
    {
        var head = Head((int)Length);
        await stream.WriteAsync(head);
        Consume(head.Length);
    }

    public override void Write(byte[] buffer, int offset, int count)
    {
        while (count > 0)
        {
            var tail = Tail(count);
            buffer.AsMemory(offset, tail.Length).CopyTo(tail);
            LastIndex += tail.Length;
            (offset, count) = (offset + tail.Length, count - tail.Length);
        }
    }

    /// <summary>Appends all from the stream's position to its end.</summary>
    public void Write(Stream stream)
    {
        for (var count = (int)(stream.Length - stream.Position); count > 0;)
        {
            var tail = Tail(count);
            stream.ReadExactly(tail.Span);
            LastIndex += tail.Length;
            count -= tail.Length;
        }
    }

    /// <summary>Appends what one read of the stream gives, at most up to the end of a chunk.</summary>
    /// <returns>How many bytes; 0 only when the stream has ended.</returns>
    public async Task<int> WriteAsync(Stream stream)
    {
        var count = await stream.ReadAsync(Tail(ChunkSize));
        LastIndex += count;
        LeaveFullChunk();
        return count;
    }

    public override void Flush() => throw new NotImplementedException();

    public override long Seek(long offset, SeekOrigin origin) => throw new NotImplementedException();

    public override void SetLength(long value) => throw new NotImplementedException();

    private Memory<byte> Head(int most) => First.AsMemory(FirstIndex, Math.Min(most, ChunkSize - FirstIndex));

    private void Consume(int count)
    {
        FirstIndex += count;
        if (FirstIndex < ChunkSize)
            return;
        FirstIndex = 0;
        RemoveFirst();
    }

    private Memory<byte> Tail(int most)
    {
        LeaveFullChunk();
        return Last.AsMemory(LastIndex, Math.Min(most, ChunkSize - LastIndex));
    }

    private void LeaveFullChunk()
    {
        if (LastIndex < ChunkSize)
            return;
        AddLast();
        LastIndex = 0;
    }
}
