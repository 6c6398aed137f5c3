using Hexbond.Simulation.Lockstep;

namespace Hexbond.Game.Dormant.Channel.Packets;

/// <summary>The layout of a frame: length (2 bytes, not counting itself), opcode (2) and body, little-endian.</summary>
public static class Packe
{
    public const int PacketSizeLength2 = 2;
    public const int PacketSizeLength4 = 4;

    /// <summary>An opcode with an empty body.</summary>
    public const int MinPacketSize = 2;

    /// <summary>Opcode and body together.</summary>
    public const int MaxPacketSize = ushort.MaxValue;

    // Offsets behind the length.
    public const int FlagIndex = 0;
    public const int OpcodeIndex = 0;
    public const int MessageIndex = 2;
}

/// <summary>What is known of a frame before its opcode and body have arrived.</summary>
public interface IPacketHeader
{
    /// <summary>The size of opcode and body.</summary>
    int PacketLength { get; }
}

public abstract class PacketHeaderBase : IPacketHeader, IPoolItem
{
    public int Id { get; set; }
    public int PacketLength { get; set; }
    public abstract PacketType PacketType { get; }

    public bool IsValid => PacketType != PacketType.Undefined && Id > 0 && PacketLength >= 0;

    public void Clear() => (Id, PacketLength) = (0, 0);
}

public sealed class CSPacketHeader : PacketHeaderBase
{
    public override PacketType PacketType => PacketType.ClientToServer;
}

public sealed class SCPacketHeader : PacketHeaderBase
{
    public override PacketType PacketType => PacketType.ServerToClient;

    /// <summary>A valid header from the pool.</summary>
    public static SCPacketHeader Create(int packetLength)
    {
        var header = TypedPool.Acquire<SCPacketHeader>();
        (header.Id, header.PacketLength) = (1, packetLength);
        return header;
    }
}
