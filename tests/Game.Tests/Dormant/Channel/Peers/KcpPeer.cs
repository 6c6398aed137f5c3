using System.Net;
using System.Net.Sockets;
using Hexbond.Game.Dormant.Channel.Udp;

namespace Hexbond.Game.Tests.Dormant.Channel.Peers;

/// <summary>The server's end of handshake and conversation. Client n gets the connection id 7000 + n.</summary>
internal sealed class KcpPeer(TimeProvider clock) : Peer(SocketType.Dgram, ProtocolType.Udp)
{
    public const uint FirstId = 7000;

    private readonly List<(EndPoint Address, KcpControlBlock Block)> _clients = [];
    private readonly byte[] _buffer = new byte[65_536];

    // The link may let go of an arrival while a block is sending, and a block takes no input in its own output.
    private readonly Queue<(byte[] Datagram, EndPoint From)> _arrivals = [];

    public override int ClientCount => _clients.Count;
    public LossyLink Link { get; set; } = new(0, 0);
    public bool AnswersSyn { get; set; } = true;

    /// <summary>Every datagram that has arrived and is no MSG.</summary>
    public List<byte[]> Signals { get; } = [];

    /// <summary>Changes each MSG before it leaves.</summary>
    public Func<byte[], byte[]> Tamper { get; set; } = datagram => datagram;

    public static byte[] Datagram(byte kind, params uint[] ids) => [kind, .. ids.SelectMany(BitConverter.GetBytes)];

    public static KcpControlBlock CreateBlock(uint conversation, Action<byte[]> output, uint firstSequence = 0)
    {
        KcpControlBlock block = new(conversation, (bytes, length) => output(bytes[..length]), firstSequence);
        block.SetNoDelay(noDelay: true, interval: 10, fastResend: 1, controlsCongestion: false);
        block.SetWindows(256, 256);
        block.SetMtu(470);
        return block;
    }

    public EndPoint AddressOf(int client) => _clients[client].Address;

    public void SendDatagram(int client, byte[] datagram) =>
        Link.Carry(() => Socket.SendTo(datagram, AddressOf(client)));

    public override void Send(int client, byte[] message) => Assert.Equal(0, _clients[client].Block.Send(message));

    public override void Pump()
    {
        while (Socket.Available > 0)
        {
            EndPoint from = new IPEndPoint(IPAddress.Any, 0);
            var datagram = _buffer[..Socket.ReceiveFrom(_buffer, ref from)];
            Link.Carry(() => _arrivals.Enqueue((datagram, from)));
        }

        while (_arrivals.TryDequeue(out var arrival))
            Take(arrival.Datagram, arrival.From);

        foreach (var (client, (_, block)) in _clients.Index().ToArray())
        {
            while (block.Receive(_buffer) is var size and >= 0)
                Handle(client, _buffer[..size]);
            block.Update((uint)clock.GetUtcNow().ToUnixTimeMilliseconds());
        }
    }

    private void Take(byte[] datagram, EndPoint from)
    {
        var client = _clients.FindIndex(known => known.Address.Equals(from));
        if (client < 0)
        {
            client = _clients.Count;
            var head = Datagram(KcpProtocalType.MSG, FirstId + (uint)client);
            var block = CreateBlock(FirstId + (uint)client, bytes => SendDatagram(client, Tamper([.. head, .. bytes])));
            _clients.Add((from, block));
        }

        if (datagram[0] == KcpProtocalType.MSG)
            _clients[client].Block.Input(datagram.AsSpan(5));
        else
            Signals.Add(datagram);
        if (datagram[0] == KcpProtocalType.SYN && AnswersSyn)
            SendDatagram(client, Datagram(KcpProtocalType.ACK, FirstId + (uint)client, 0));
    }
}
