using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

namespace Hexbond.Simulation.Lockstep.Serialization;

/// <summary>
/// Reads what a <see cref="Serializer"/> has written. Reading beyond the source fails, and a count that the source
/// cannot hold fails before anything is made for it.
/// </summary>
/// <param name="source">Not copied, so it must not change meanwhile.</param>
public sealed class Deserializer(byte[] source)
{
    public int Position { get; private set; }

    public int AvailableBytes => source.Length - Position;

    public bool IsEnd => AvailableBytes == 0;

    public T Read<T>()
        where T : unmanaged
    {
        var value = Peek<T>();
        Position += Unsafe.SizeOf<T>();
        return value;
    }

    /// <summary>Reads without moving on.</summary>
    public T Peek<T>()
        where T : unmanaged
    {
        if (typeof(T) != typeof(bool))
            return MemoryMarshal.Read<T>(source.AsSpan(Position));

        // A flag from outside may be any byte, but a bool must be 0 or 1.
        var flag = source[Position] != 0;
        return Unsafe.As<bool, T>(ref flag);
    }

    /// <summary>Reads if enough bytes are left, and otherwise stays where it is.</summary>
    public bool TryRead<T>(out T value)
        where T : unmanaged
    {
        var fits = AvailableBytes >= Unsafe.SizeOf<T>();
        value = fits ? Read<T>() : default;
        return fits;
    }

    public string ReadString()
    {
        var count = Read<int>();
        return count <= 0 ? "" : Encoding.UTF8.GetString(Take(count));
    }

    public string[] ReadStrings()
    {
        var values = new string[ReadCount(sizeof(int))];
        for (var i = 0; i < values.Length; i++)
            values[i] = ReadString();
        return values;
    }

    public T[] ReadArray<T>()
        where T : unmanaged
    {
        var values = new T[ReadCount(Unsafe.SizeOf<T>())];
        for (var i = 0; i < values.Length; i++)
            values[i] = Read<T>();
        return values;
    }

    /// <summary>Null if there are none.</summary>
    public byte[]? ReadBytes() => NullIfEmpty(Take(Read<ushort>()));

    /// <summary>Null if there are none.</summary>
    public byte[]? ReadBytes_255() => NullIfEmpty(Take(Read<byte>()));

    public T? ReadRecord<T>()
        where T : BaseFormater, new()
    {
        if (Read<bool>())
            return null;
        var record = new T();
        record.Deserialize(this);
        return record;
    }

    /// <summary>Null if there are none.</summary>
    public T?[]? ReadRecords<T>()
        where T : BaseFormater, new()
    {
        var records = new T?[ReadCount(sizeof(bool))];
        for (var i = 0; i < records.Length; i++)
            records[i] = ReadRecord<T>();
        return records.Length == 0 ? null : records;
    }

    public void SkipLen(int len)
    {
        if ((uint)len > AvailableBytes)
        {
            throw new InvalidDataException(
                $"Skip len is out of range _dataSize:{source.Length} _position:{Position}  skipLen:{len}");
        }

        Position += len;
    }

    public void SetPosition(int pos) => Position = pos;

    private static byte[]? NullIfEmpty(ReadOnlySpan<byte> bytes) => bytes.IsEmpty ? null : bytes.ToArray();

    private int ReadCount(int smallestSize)
    {
        var count = Read<ushort>();
        if (count * smallestSize > AvailableBytes)
            throw new InvalidDataException($"{count} elements don't fit into the {AvailableBytes} bytes that are left.");
        return count;
    }

    private ReadOnlySpan<byte> Take(int count)
    {
        var bytes = source.AsSpan(Position, count);
        Position += count;
        return bytes;
    }
}
