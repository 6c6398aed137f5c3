using System.Globalization;

namespace Hexbond.Protocol.Link;

/// <summary>Writes varints: seven bits a byte, the lowest first, and the top bit set on all but the last.</summary>
public static class Encoder
{
    public const int MaxLength = 5;

    public static byte[] EncodeUInt32(uint value)
    {
        Span<byte> bytes = stackalloc byte[MaxLength];
        var length = 0;
        for (; value > 0x7F; value >>= 7)
            bytes[length++] = (byte)(value | 0x80);
        bytes[length++] = (byte)value;
        return bytes[..length].ToArray();
    }

    /// <summary>Zig-zag: the sign goes into the lowest bit, so that small negative numbers stay short.</summary>
    public static byte[] EncodeSInt32(int value) => EncodeUInt32((uint)(value << 1 ^ value >> 31));

    public static byte[] EncodeUInt32(string digits) => EncodeUInt32(uint.Parse(digits, CultureInfo.InvariantCulture));

    public static byte[] EncodeSInt32(string digits) => EncodeSInt32(int.Parse(digits, CultureInfo.InvariantCulture));
}

/// <summary>Reads what <see cref="Encoder"/> writes, and takes it off the front of the bytes.</summary>
public static class Decoder
{
    public static bool TryDecodeUInt32(ref ReadOnlySpan<byte> bytes, out uint value)
    {
        value = 0;
        for (var i = 0; i < Encoder.MaxLength && i < bytes.Length; i++)
        {
            value |= (uint)(bytes[i] & 0x7F) << 7 * i;
            if (bytes[i] > 0x7F)
                continue;
            bytes = bytes[(i + 1)..];
            return true;
        }

        return false;
    }

    public static bool TryDecodeSInt32(ref ReadOnlySpan<byte> bytes, out int value)
    {
        var isWhole = TryDecodeUInt32(ref bytes, out var zigZag);
        value = (int)(zigZag >> 1) ^ -(int)(zigZag & 1);
        return isWhole;
    }
}
