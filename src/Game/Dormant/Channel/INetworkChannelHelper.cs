using System.Net;
using Hexbond.Game.Dormant.Channel.Packets;

namespace Hexbond.Game.Dormant.Channel;

/// <summary>What a channel leaves to its owner: how packets look as bytes, and what silence means.</summary>
public interface INetworkChannelHelper
{
    int PacketHeaderLength { get; }

    void Initialize(INetworkChannel channel);

    void Shutdown();

    /// <summary>Called between the creation of a TCP socket and its connect.</summary>
    void PrepareForConnecting();

    /// <returns>Whether the heartbeat counts.</returns>
    bool SendHeartBeat();

    IPEndPoint ParseIpEndPoint(string address);

    /// <summary>Numbers the packet and appends its frame. When it fails, it has written nothing.</summary>
    /// <returns>False for a packet that isn't meant for a server.</returns>
    bool Serialize<T>(T packet, Stream destination, out int rpcId) where T : Packet;

    IPacketHeader? DeserializePacketHeader(Stream source, out object? customErrorData);

    /// <summary>Reads opcode and body, which are all that the source holds.</summary>
    /// <returns>Null for a message that is neither response nor push.</returns>
    Packet? DeserializePacket(IPacketHeader packetHeader, MemoryStream source, out object? customErrorData);

    /// <param name="missHeartBeatCount">How many whole intervals have passed without a packet.</param>
    void NetworkChannelMissHeartBeat(int missHeartBeatCount);
}
