using System.Buffers.Binary;
using System.Globalization;
using System.Net;
using Hexbond.Game.Dormant.Channel.Packets;
using Hexbond.Protocol.Dormant.Opcode;
using Hexbond.Simulation;
using Hexbond.Simulation.Dormant.Serialization;
using Hexbond.Simulation.Lockstep;

namespace Hexbond.Game.Dormant.Channel;

/// <summary>Writes and reads frames as <see cref="Packe"/> describes them. Each channel has its own.</summary>
public sealed class NetworkChannelHelper : INetworkChannelHelper
{
    private const int SocketBufferSize = 65_536;

    private static int _rpcId;

    private readonly MemoryStream _cachedStream = new(8192);
    private INetworkChannel? _channel;

    /// <summary>The last number that any TCP channel of the process gave to a packet.</summary>
    public static int RpcId => _rpcId;

    public IMessagePacker MessagePacker { get; } = new ProtobufPacker();
    public int PacketHeaderLength => Packe.PacketSizeLength2;

    public void Initialize(INetworkChannel channel) => _channel = channel;

    public void Shutdown() => _channel = null;

    public void PrepareForConnecting()
    {
        if (_channel?.Socket is { } socket)
            socket.ReceiveBufferSize = socket.SendBufferSize = SocketBufferSize;
    }

    /// <summary>Sends nothing: the heartbeat only notices silence.</summary>
    public bool SendHeartBeat() => true;

    public IPEndPoint ParseIpEndPoint(string address)
    {
        var colon = address.LastIndexOf(':');
        return new(IPAddress.Parse(address[..colon]), int.Parse(address[(colon + 1)..], CultureInfo.InvariantCulture));
    }

    public bool Serialize<T>(T packet, Stream destination, out int rpcId) where T : Packet
    {
        rpcId = -1;
        if (packet is not ChannelPacket { PacketType: PacketType.ClientToServer })
            return false;
        rpcId = Interlocked.Increment(ref _rpcId);
        if (packet.Message is IRpcRequest request)
            request.RpcId = rpcId;
        destination.Write(Encode(packet, MessagePacker, _cachedStream));
        return true;
    }

    public IPacketHeader? DeserializePacketHeader(Stream source, out object? customErrorData)
    {
        customErrorData = null;
        Span<byte> length = stackalloc byte[Packe.PacketSizeLength2];
        return source.ReadAtLeast(length, length.Length, throwOnEndOfStream: false) < length.Length
            ? null
            : SCPacketHeader.Create(BinaryPrimitives.ReadUInt16LittleEndian(length));
    }

    public Packet? DeserializePacket(IPacketHeader packetHeader, MemoryStream source, out object? customErrorData)
    {
        customErrorData = null;
        if (packetHeader is not SCPacketHeader header)
            return null;
        var isValid = header.IsValid;
        TypedPool.Release(header);
        return isValid ? Decode(source) : null;
    }

    public void NetworkChannelMissHeartBeat(int missHeartBeatCount)
    {
        try
        {
            if (missHeartBeatCount > 1)
                _channel?.Close();
        }
        catch (Exception)
        {
            // The channel is given up either way, and the others are still to be updated in this frame.
        }
    }

    /// <summary>The packet's whole frame, valid until the scratch stream is used again.</summary>
    /// <exception cref="KeystoneException">The length doesn't fit into its two bytes.</exception>
    internal static ReadOnlySpan<byte> Encode(Packet packet, IMessagePacker packer, MemoryStream scratch)
    {
        const int bodyStart = Packe.PacketSizeLength2 + Packe.MessageIndex;
        scratch.SetLength(bodyStart);
        scratch.Position = bodyStart;
        packer.SerializeTo(packet.Message, scratch);
        var bodyLength = (int)scratch.Length - bodyStart;
        if (Packe.MessageIndex + bodyLength > Packe.MaxPacketSize)
            throw TooLarge(bodyLength);

        var frame = scratch.GetBuffer();
        frame.WriteTo(0, (ushort)(Packe.MessageIndex + bodyLength));
        frame.WriteTo(Packe.PacketSizeLength2 + Packe.OpcodeIndex, packet.Id);
        return frame.AsSpan(0, bodyStart + bodyLength);
    }

    internal static KeystoneException TooLarge(int length) => new($"send packet too large: {length}");

    private SCMessage? Decode(MemoryStream source)
    {
        Span<byte> opcodeBytes = stackalloc byte[Packe.MessageIndex];
        source.ReadExactly(opcodeBytes);
        var opcode = BinaryPrimitives.ReadUInt16LittleEndian(opcodeBytes);
        var message = MessagePacker.DeserializeFrom(MessageRegistry.CreateInstance(opcode), source);
        return message is IActorMessage or IRpcResponse ? new SCMessage(opcode, (IMessage)message) : null;
    }
}
