namespace Hexbond.Simulation.Dormant.Serialization;

/// <summary>
/// Writes values one after the other into a buffer that grows. Numbers are written as they lie in memory, which is
/// little-endian on every machine that the game runs on.
/// </summary>
public sealed partial class Serializer
{
    public const int InitialSize = 64;

    private byte[] _data;

    public Serializer(int initialSize = InitialSize) => _data = new byte[initialSize];

    /// <summary>The buffer grows whatever <paramref name="autoResize"/> says.</summary>
    public Serializer(bool autoResize, int initialSize)
        : this(initialSize)
    {
    }

    private Serializer(byte[] data) => _data = data;

    /// <summary>The number of bytes written, and where the next one goes.</summary>
    public int Position { get; private set; }

    public int Length => Position;

    public int Capacity => _data.Length;

    /// <summary>The buffer itself, which may be longer than what is written.</summary>
    public byte[] Data => _data;

    /// <summary>
    /// Goes on behind a copy of the bytes, or writes over the given bytes themselves from their start.
    /// </summary>
    public static Serializer FromBytes(byte[] bytes, bool copy) =>
        copy ? FromBytes(bytes, 0, bytes.Length) : new Serializer(bytes);

    /// <summary>Goes on behind a copy of some of the bytes.</summary>
    public static Serializer FromBytes(byte[] bytes, int offset, int length)
    {
        var writer = new Serializer(bytes.Length);
        writer.Put(bytes, offset, length);
        return writer;
    }

    public static Serializer FromString(string? value)
    {
        var writer = new Serializer();
        writer.Write(value);
        return writer;
    }

    /// <summary>Goes on writing there, over what was written before.</summary>
    public void SetPosition(int pos) => Position = pos;

    /// <summary>Begins anew in the same buffer.</summary>
    public void Reset(int size = 0)
    {
        ResizeIfNeed(size);
        Position = 0;
    }

    public byte[] CopyData() => _data[..Position];

    /// <summary>Doubles the buffer until it holds <paramref name="newSize"/> bytes.</summary>
    public void ResizeIfNeed(int newSize)
    {
        if (Capacity < newSize)
            Array.Resize(ref _data, DoubleUntil(Capacity, newSize));
    }

    private static int DoubleUntil(int length, int needed)
    {
        length = int.Max(length, 1);
        while (length < needed)
            length = checked(length * 2);
        return length;
    }
}
