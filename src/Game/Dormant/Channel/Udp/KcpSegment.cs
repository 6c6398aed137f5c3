using static System.Buffers.Binary.BinaryPrimitives;

namespace Hexbond.Game.Dormant.Channel.Udp;

public enum KcpCommand : byte
{
    Data = 81,
    Acknowledge = 82,
    AskWindow = 83,
    TellWindow = 84,
}

/// <summary>The header of a segment, in the order of its bytes, little-endian. Its data follows it.</summary>
/// <param name="Following">How many pieces of the same message come after this one.</param>
/// <param name="Window">How many more segments the sender has room for.</param>
/// <param name="Timestamp">When the data was sent, in milliseconds; an acknowledgement repeats it.</param>
/// <param name="FirstMissing">The first sequence number that the sender has not yet received.</param>
public readonly record struct KcpSegment(
    uint Conversation, KcpCommand Command, byte Following, ushort Window,
    uint Timestamp, uint Sequence, uint FirstMissing, uint Length)
{
    public const int HeaderSize = 24;

    public static KcpSegment Read(ReadOnlySpan<byte> bytes) => new(
        ReadUInt32LittleEndian(bytes), (KcpCommand)bytes[4], bytes[5], ReadUInt16LittleEndian(bytes[6..]),
        ReadUInt32LittleEndian(bytes[8..]), ReadUInt32LittleEndian(bytes[12..]), ReadUInt32LittleEndian(bytes[16..]),
        ReadUInt32LittleEndian(bytes[20..]));

    public void Write(Span<byte> bytes)
    {
        WriteUInt32LittleEndian(bytes, Conversation);
        (bytes[4], bytes[5]) = ((byte)Command, Following);
        WriteUInt16LittleEndian(bytes[6..], Window);
        WriteUInt32LittleEndian(bytes[8..], Timestamp);
        WriteUInt32LittleEndian(bytes[12..], Sequence);
        WriteUInt32LittleEndian(bytes[16..], FirstMissing);
        WriteUInt32LittleEndian(bytes[20..], Length);
    }
}

/// <summary>Serial number arithmetic, for times and sequence numbers, which both wrap around.</summary>
internal static class SerialNumber
{
    public static bool IsBefore(this uint one, uint other) => (int)(one - other) < 0;
}
