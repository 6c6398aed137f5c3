namespace Hexbond.Simulation.Lockstep.Serialization;

/// <summary>Little-endian numbers in packet headers. A read outside the buffer says which argument is wrong.</summary>
public static class ByteHelper
{
    public static void CopyBytes(short value, byte[] buffer, int index) =>
        FastBitConverter.GetBytes(buffer, index, value);

    public static void CopyBytes(int value, byte[] buffer, int index) =>
        FastBitConverter.GetBytes(buffer, index, value);

    public static short ToInt16(byte[] value, int startIndex)
    {
        CheckRange(value, startIndex, sizeof(short));
        return FastBitConverter.ToInt16(value, startIndex);
    }

    public static int ToInt32(byte[] value, int startIndex)
    {
        CheckRange(value, startIndex, sizeof(int));
        return FastBitConverter.ToInt32(value, startIndex);
    }

    private static void CheckRange(byte[] buffer, int startIndex, int size)
    {
        ArgumentNullException.ThrowIfNull(buffer);
        ArgumentOutOfRangeException.ThrowIfNegative(startIndex);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(startIndex, buffer.Length - size);
    }
}
