using Hexbond.Game.Dormant.Channel.Packets;
using Hexbond.Simulation;

namespace Hexbond.Game.Dormant.Channel.Tcp;

/// <summary>Collects the incoming bytes of one connection: a header, then its packet, and so on.</summary>
internal sealed class ReceiveState
{
    public const int DefaultBufferLength = 65_536;

    /// <summary>As long as the part that is being collected.</summary>
    public MemoryStream Stream { get; } = new(DefaultBufferLength);

    /// <summary>Null while the header itself is being collected.</summary>
    public IPacketHeader? PacketHeader { get; private set; }

    public void PrepareForPacketHeader(int length) => Reset(length, null);

    public void PrepareForPacket(IPacketHeader? header) =>
        Reset(header?.PacketLength ?? throw new KeystoneException("Packet header is invalid."), header);

    /// <summary>Takes from the bytes what the part still lacks.</summary>
    /// <returns>Whether it is complete; then the stream is rewound.</returns>
    public bool Fill(ref ReadOnlySpan<byte> bytes)
    {
        var count = Math.Min(bytes.Length, (int)(Stream.Length - Stream.Position));
        Stream.Write(bytes[..count]);
        bytes = bytes[count..];
        if (Stream.Position < Stream.Length)
            return false;
        Stream.Position = 0;
        return true;
    }

    private void Reset(int targetLength, IPacketHeader? header)
    {
        if (targetLength < 0)
            throw new KeystoneException("Target length is invalid.");
        Stream.Position = 0;
        Stream.SetLength(targetLength);
        PacketHeader = header;
    }
}
