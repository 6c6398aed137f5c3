using System.Buffers;
using System.Buffers.Binary;

namespace Hexbond.Protocol.Link;

/// <summary>A package is one byte for its type, three for the length of its body (big-endian), and the body.</summary>
public static class PackageProtocol
{
    public const int HEADER_LENGTH = 4;
    public const int MaxBodyLength = 0xFFFFFF;

    public static byte[] Encode(PackageType type, ReadOnlySpan<byte> body)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(body.Length, MaxBodyLength, nameof(body));
        var package = new byte[HEADER_LENGTH + body.Length];
        MessageProtocol.WriteInt(package, 0, (uint)body.Length);
        package[0] = (byte)type;
        body.CopyTo(package.AsSpan(HEADER_LENGTH));
        return package;
    }

    /// <summary>Takes the first package off the buffer, if it has arrived whole.</summary>
    /// <exception cref="InvalidDataException">The header announces a longer body than allowed.</exception>
    public static bool TryRead(ref ReadOnlySequence<byte> buffer, int maxBodyLength, out Package package)
    {
        package = default;
        if (buffer.Length < HEADER_LENGTH)
            return false;
        Span<byte> header = stackalloc byte[HEADER_LENGTH];
        buffer.Slice(0, HEADER_LENGTH).CopyTo(header);
        var length = BinaryPrimitives.ReadInt32BigEndian(header) & MaxBodyLength;
        if (length > maxBodyLength)
            throw new InvalidDataException($"A package is longer than the {maxBodyLength} bytes allowed.");
        if (buffer.Length < HEADER_LENGTH + length)
            return false;
        package = new((PackageType)header[0], buffer.Slice(HEADER_LENGTH, length).ToArray());
        buffer = buffer.Slice(HEADER_LENGTH + length);
        return true;
    }
}
