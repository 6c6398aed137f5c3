using Hexbond.Game.Dormant.Channel.Udp;
using Hexbond.Game.Tests.Dormant.Channel.Peers;
using Hexbond.Simulation;
using Hexbond.Tests;

namespace Hexbond.Game.Tests.Dormant.Channel;

/// <summary>Two control blocks without sockets, on a line that takes one interval each way.</summary>
public sealed class KcpTests
{
    private readonly Queue<Action> _line = [];
    private readonly byte[] _buffer = new byte[256 * 500];
    private KcpControlBlock _one = null!;
    private KcpControlBlock _other = null!;
    private uint _now;

    [Fact]
    public void SegmentsHaveTheirLayoutAndShareADatagram()
    {
        List<string> sent = [];
        var one = KcpPeer.CreateBlock(0x0A0B0C0D, bytes => sent.Add(Convert.ToHexString(bytes)), firstSequence: 5);
        one.Input(Convert.FromHexString("0D0C0B0A" + "51008000" + "11000000" + "05000000" + "05000000" + "01000000EE"));
        one.Send([0xAB, 0xCD]);

        one.Update(0x0102);

        Assert.Equal(
            "0D0C0B0A" + "5200FF00" + "11000000" + "05000000" + "06000000" + "00000000"
            + "0D0C0B0A" + "5100FF00" + "02010000" + "05000000" + "06000000" + "02000000ABCD",
            Assert.Single(sent));
        Assert.Equal(0x0102u + 10, one.Check(0x0105));
    }

    [Theory]
    [InlineData(0.2, 0u, false)]
    [InlineData(0.2, uint.MaxValue - 200, false)]
    [InlineData(0.6, uint.MaxValue - 200, false)]
    [InlineData(0.2, 0u, true)]
    public void MessagesArriveWholeOnceAndInOrder(double spoiled, uint start, bool controlsCongestion)
    {
        Join(new LossyLink(spoiled, seed: 7), start);
        _one.SetNoDelay(!controlsCongestion, interval: 10, fastResend: controlsCongestion ? 0 : 1, controlsCongestion);
        Damager chance = new(seed: 1);
        byte[][] messages = [.. new[] { 1, 446, 447, 65_535, 3, 65_535, 892, 65_535, 1 }.Select(chance.Random)];

        Assert.All(messages, message => Assert.Equal(0, _one.Send(message)));
        Assert.Equal(3 * 147 + 8, _one.WaitingCount);

        Assert.Equal(messages, Run(seconds: 60, reads: true));
        Assert.Equal((0, _now + 1000), (_one.WaitingCount, _one.Check(_now)));
    }

    [Fact]
    public void AReceiverThatDoesNotReadStopsTheSenderUntilItDoes()
    {
        Join(new LossyLink(0.2, seed: 7));
        byte[][] messages = [.. Enumerable.Range(0, 1000).Select(BitConverter.GetBytes)];
        Assert.All(messages, message => _one.Send(message));

        Run(seconds: 5, reads: false);
        Assert.Equal(1000 - 256, _one.WaitingCount);

        Assert.Equal(messages, Run(seconds: 30, reads: true));
    }

    [Fact]
    public void DamagedSegmentsBreakNothingAndFillOneWindowAtMost()
    {
        Damager damager = new(seed: 19);
        Join(new LossyLink(0, 0), tamper: damager.Damage);

        for (var round = 0; round < 2000; round++)
        {
            (round % 2 == 0 ? _one : _other).Send(damager.Random(round % 900));
            Run(seconds: 0.05, reads: round < 1000);
        }

        var held = 0;
        while (_other.Receive(_buffer) >= 0)
            held++;
        Assert.InRange(held, 0, 256);
    }

    [Fact]
    public void TheFunctionsCheckHandlesAndRanges()
    {
        var kcp = Kcp.KcpCreate(9, user: null);

        Assert.Equal("kcp error, KcpInput 4 2 3", FailureOf(() => Kcp.KcpInput(kcp, new byte[4], 2, 3)));
        Assert.Equal("kcp error, KcpSend 4 2 3", FailureOf(() => Kcp.KcpSend(kcp, new byte[4], 2, 3)));
        Assert.Equal("kcp error, KcpRecv error: 2 3", FailureOf(() => Kcp.KcpRecv(kcp, new byte[4], 2, 3)));
        Assert.Equal((9u, -1), (Kcp.KcpGetconv(kcp), Kcp.KcpSend(kcp, new byte[400_000], 0, 400_000)));
        Kcp.KcpRelease(kcp);
        Assert.Equal("kcp error, kcp point is zero", FailureOf(() => Kcp.KcpFlush(kcp)));
        Assert.Equal("kcp error, kcp point is zero", FailureOf(() => Kcp.KcpUpdate(null, 0)));

        static string FailureOf(Action call) => Assert.Throws<KeystoneException>(call).Message;
    }

    /// <param name="start">Of both the clock and the sequence numbers.</param>
    private void Join(LossyLink link, uint start = 0, Func<byte[], byte[]>? tamper = null)
    {
        _now = start;
        _one = KcpPeer.CreateBlock(1, bytes => Carry(bytes, _other), start);
        _other = KcpPeer.CreateBlock(1, bytes => Carry(bytes, _one), start);

        void Carry(byte[] bytes, KcpControlBlock to)
        {
            Assert.InRange(bytes.Length, KcpSegment.HeaderSize, 470);
            link.Carry(() => _line.Enqueue(() => to.Input(tamper?.Invoke(bytes) ?? bytes)));
        }
    }

    private List<byte[]> Run(double seconds, bool reads)
    {
        List<byte[]> received = [];
        for (var steps = seconds * 100; steps > 0; steps--, _now += 10)
        {
            while (_line.TryDequeue(out var arrive))
                arrive();
            while (reads && _other.Receive(_buffer) is var size and >= 0)
                received.Add(_buffer[..size]);
            _one.Update(_now);
            _other.Update(_now);
        }

        return received;
    }
}
