using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Hexbond.Simulation.Lockstep.Serialization;

/// <summary>
/// Writes values one after the other into a buffer that grows. Numbers are written as they lie in memory, which is
/// little-endian on every machine that the game runs on.
/// </summary>
public sealed class Serializer(int initialSize = 64)
{
    private byte[] _data = new byte[initialSize];

    /// <summary>The number of bytes written.</summary>
    public int Length { get; private set; }

    public int Capacity => _data.Length;

    /// <summary>Writes a number, a flag, a fixed-point number or a vector.</summary>
    public void Write<T>(T value)
        where T : unmanaged => MemoryMarshal.Write(Grow(Unsafe.SizeOf<T>()), in value);

    /// <summary>Null is written as the empty text.</summary>
    public void Write(string? value)
    {
        value ??= "";
        Write(Encoding.UTF8.GetByteCount(value));
        Encoding.UTF8.GetBytes(value, Grow(Encoding.UTF8.GetByteCount(value)));
    }

    public void Write(string?[]? values)
    {
        WriteCount(values?.Length ?? 0);
        foreach (var value in values ?? [])
            Write(value);
    }

    public void WriteArray<T>(T[]? values)
        where T : unmanaged
    {
        WriteCount(values?.Length ?? 0);
        Put(MemoryMarshal.AsBytes(values.AsSpan()));
    }

    public void WriteBytes(byte[]? value) => WriteArray(value);

    /// <summary>Writes up to 255 bytes with a length of one byte.</summary>
    public void WriteBytes_255(byte[]? value)
    {
        if (value?.Length > byte.MaxValue)
            throw new ArgumentOutOfRangeException(nameof(value), $"Input Cmd len should less then {byte.MaxValue}");
        Write((byte)(value?.Length ?? 0));
        Put(value);
    }

    public void WriteRecord(BaseFormater? record)
    {
        Write(record is null);
        record?.Serialize(this);
    }

    public void WriteRecords<T>(IReadOnlyList<T?>? records)
        where T : BaseFormater
    {
        WriteCount(records?.Count ?? 0);
        foreach (var record in records ?? [])
            WriteRecord(record);
    }

    /// <summary>Appends the bytes as they are, without their length.</summary>
    public void Put(ReadOnlySpan<byte> data) => data.CopyTo(Grow(data.Length));

    /// <summary>Goes on writing there, over what was written before.</summary>
    public void SetPosition(int pos) => Length = pos;

    public byte[] CopyData() => _data[..Length];

    private void WriteCount(int count)
    {
        if (count > ushort.MaxValue)
            throw new ArgumentException($"{count} elements are too many; {ushort.MaxValue} can be written at most.");
        Write((ushort)count);
    }

    private Span<byte> Grow(int size)
    {
        var start = Length;
        Length += size;
        var capacity = int.Max(Capacity, 1);
        while (capacity < Length)
            capacity = checked(capacity * 2);
        if (capacity > Capacity)
            Array.Resize(ref _data, capacity);
        return _data.AsSpan(start, size);
    }
}
