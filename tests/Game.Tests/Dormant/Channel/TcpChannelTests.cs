using System.Net;
using System.Net.Sockets;
using Hexbond.Game.Dormant.Channel;
using Hexbond.Game.Dormant.Channel.Packets;
using Hexbond.Game.Tests.Dormant.Channel.Peers;
using Hexbond.Protocol.Dormant.Opcode;
using Hexbond.Protocol.Dormant.Opcode.Chat;
using Hexbond.Protocol.Dormant.Opcode.Gate;
using Hexbond.Simulation;
using Hexbond.Tests;

namespace Hexbond.Game.Tests.Dormant.Channel;

public sealed class TcpChannelTests : IDisposable
{
    private readonly ChannelRig _rig = new(ServiceType.Tcp);

    public void Dispose() => _rig.Dispose();

    [Fact]
    public void AFrameIsLengthOpcodeAndBodyAndEveryPacketTakesANumber()
    {
        var (helper, stream) = (new NetworkChannelHelper(), new MemoryStream());
        Chat2C_NoticeGlobalChatInfo tooLarge = new() { ChatMessage = new string('a', 65_530) };

        Assert.True(helper.Serialize(new CSMessage(10095, new G2C_UpdateQueue { Index = 300 }), stream, out var first));
        Assert.True(helper.Serialize(new CSMessage(10180, new G2C_Test()), stream, out var second));
        Assert.False(helper.Serialize(new SCMessage(10180, new G2C_Test()), stream, out var refused));
        var failure =
            Assert.Throws<KeystoneException>(() => helper.Serialize(new CSMessage(1, tooLarge), stream, out _));

        Assert.Equal("05006F2708AC02" + "0200C427", Convert.ToHexString(stream.ToArray()));
        Assert.Equal("send packet too large: 65534", failure.Message);
        Assert.True(0 < first && first < second && second < NetworkChannelHelper.RpcId);
        Assert.Equal(-1, refused);
    }

    [Fact]
    public void APacketForTheWrongDirectionDoesNotBlockTheOthers()
    {
        _rig.Connect();

        _ = _rig.Ping();
        var refused = _rig.Channel.Send<G2C_Ping>(new SCMessage(MessageOpcodes.C2G_Ping, new C2G_Ping()));

        _rig.AssertWorks();
        Assert.Equal("Packet is invalid.", _rig.FailureOf(refused).Message);
        Assert.Equal(2, _rig.Peer.Received.Count);
        Assert.Single(_rig.Client.Log);
    }

    [Theory]
    [InlineData("0000")] // no opcode
    [InlineData("010026")] // half an opcode
    [InlineData("02000100")] // an unknown opcode
    [InlineData("0300262708")] // a body that is cut short
    public void NonsenseEndsWhatWaitsAndLeavesTheChannelInactive(string frame)
    {
        _rig.Connect();
        var ping = _rig.Ping();

        _rig.Tcp.SocketOf(0).Send(Convert.FromHexString(frame));

        Assert.Null(_rig.Await(ping));
        Assert.Equal("Socket is not active.", _rig.FailureOf(_rig.Ping()).Message);
        Assert.Single(_rig.Client.Log);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APeerThatClosesOrIsGoneEndsWhatWaits(bool isReset)
    {
        _rig.Connect();
        var ping = _rig.Ping();
        _rig.WaitUntil(() => _rig.Peer.Received.Count == 1);

        _rig.Tcp.SocketOf(0).LingerState = new LingerOption(isReset, 0);
        _rig.Tcp.SocketOf(0).Dispose();

        Assert.Null(_rig.Await(ping));
        Assert.False(_rig.Channel.Connected);
    }

    [Fact]
    public void ARequestBehindAFullSocketTimesOutTooAndTheRestArrivesLater()
    {
        _rig.Tcp.Reads = false;
        _rig.Connect();
        for (var i = 0; i < 100; i++)
            _ = _rig.Channel.Send(ChannelRig.PacketOf(new G2C_TestHotfixMessage { Info = new string('a', 60_000) }));
        _rig.Step();

        var ping = _rig.Ping();
        _rig.Step(10_001);

        Assert.Null(_rig.Await(ping));
        _rig.Tcp.Reads = true;
        _rig.WaitUntil(() => _rig.Peer.Received.Count == 101);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AConnectThatIsRefusedOrClosedEndsNormally(bool isClosed)
    {
        // Bound but not listening, so that nobody else can take the port.
        using Socket deaf = new(SocketType.Stream, ProtocolType.Tcp);
        deaf.Bind(new IPEndPoint(IPAddress.Loopback, 0));

        var port = isClosed ? _rig.Peer.Port : ((IPEndPoint)deaf.LocalEndPoint!).Port;
        var connecting = _rig.Channel.Connect(IPAddress.Loopback, port);
        if (isClosed)
            _rig.Channel.Close();

        _rig.WaitUntil(() => connecting.IsCompletedSuccessfully);
        Assert.False(_rig.Channel.Connected);
    }

    [Theory]
    [InlineData(null, 90)]
    [InlineData(70, 150)]
    public void SilenceClosesTheChannelAtTheThirdHeartbeat(int? packetAt, int closedAt)
    {
        _rig.Connect();

        var seconds = 0;
        while (_rig.Channel.Connected && seconds < 300)
        {
            _rig.Step(1000);
            if (++seconds == packetAt)
                _rig.AssertWorks();
        }

        Assert.Equal(closedAt, seconds);
    }

    [Fact]
    public void AChannelClosesAlsoWhenItsOwnerHasDisposedOfTheSocket()
    {
        _rig.Connect();
        _rig.Channel.Socket!.Dispose();

        _rig.Channel.Close();

        Assert.Null(_rig.Channel.Socket);
    }

    [Fact]
    public void DamagedFramesNeverLeaveARequestWaiting()
    {
        Damager damager = new(seed: 19);
        var heard = _rig.Hear<M2C_AllFriendInfoList>();
        var push = TcpPeer.Frame(Peer.Encode(
            new M2C_AllFriendInfoList { FriendInfoProto = [new FriendInfoProto { UnitId = 300, IsBlack = true }] }));

        for (var round = 0; round < 100; round++)
        {
            _rig.Connect();
            var ping = _rig.Ping();
            var socket = _rig.Tcp.SocketOf(round);
            socket.Send([.. Enumerable.Range(0, 5).SelectMany(_ => damager.Damage(push))]);
            socket.Shutdown(SocketShutdown.Send);
            Assert.Null(_rig.Await(ping));
            socket.Dispose();
        }

        Assert.NotEmpty(heard);
        _rig.Connect();
        _rig.AssertWorks();
    }
}
