using Hexbond.Game.App;
using Hexbond.Game.Dormant.Channel;
using Hexbond.Game.Dormant.Channel.Packets;
using Hexbond.Game.Tests.Dormant.Channel.Peers;
using Hexbond.Protocol.Dormant.Opcode;
using Hexbond.Protocol.Dormant.Opcode.Account;
using Hexbond.Protocol.Dormant.Opcode.Gate;

namespace Hexbond.Game.Tests.Dormant.Channel;

/// <summary>What holds for requests on either transport.</summary>
public sealed class RequestTests
{
    public static TheoryData<ServiceType> Transports => [ServiceType.Tcp, ServiceType.Kcp];

    [Theory, MemberData(nameof(Transports))]
    public void ResponsesFindTheirRequestsInAnyOrderAndResumeThemOnTheMainThread(ServiceType type)
    {
        using ChannelRig rig = new(type);
        rig.Connect();
        var (first, second) = (Ask(), Ask());
        rig.WaitUntil(() => rig.Peer.Received.Count == 2);
        int[] ids = [.. rig.Peer.Received.Select(received => ((IRpcRequest)received.Message).RpcId)];

        foreach (var (rpcId, time) in new[] { (0, 9), (int.MaxValue, 9), (ids[1], 2), (ids[1], 9), (ids[0], 1) })
            rig.Peer.Send(0, Peer.Encode(new G2C_Ping { RpcId = rpcId, Time = time }));

        Assert.Equal((1, Environment.CurrentManagedThreadId), rig.Await(first));
        Assert.Equal((2, Environment.CurrentManagedThreadId), rig.Await(second));

        async Task<(long?, int)> Ask() => ((await rig.Ping())?.Time, Environment.CurrentManagedThreadId);
    }

    [Theory, MemberData(nameof(Transports))]
    public void ASilentPeerGivesNullAfterTenSeconds(ServiceType type)
    {
        using ChannelRig rig = new(type);
        rig.Connect();
        var ping = rig.Ping();

        rig.Step(10_000);
        rig.Step();
        Assert.False(ping.IsCompleted);
        rig.Step(1);
        rig.Step();

        Assert.True(ping.IsCompleted);
        Assert.Null(rig.Await(ping));
        rig.AssertWorks();
    }

    [Theory, MemberData(nameof(Transports))]
    public void ACloseEndsWhatWaitsAndTheChannelCanConnectAgain(ServiceType type)
    {
        using ChannelRig rig = new(type);
        rig.Connect();
        var sent = rig.Ping();
        rig.WaitUntil(() => rig.Peer.Received.Count == 1);
        var queued = rig.Ping();

        rig.Channel.Close();
        rig.Step();

        Assert.True(sent.IsCompleted && queued.IsCompleted);
        Assert.Equal((null, null, false), (rig.Await(sent), rig.Await(queued), rig.Channel.Connected));
        Assert.Equal("发送消息包出错. 网络未连接..", rig.FailureOf(rig.Ping()).Message);
        rig.Connect();
        rig.AssertWorks();
        Assert.Empty(rig.Client.Log);
    }

    [Theory, MemberData(nameof(Transports))]
    public void DestroyingAChannelReleasesItsSocket(ServiceType type)
    {
        using ChannelRig rig = new(type);
        rig.Connect();
        var (ping, socket) = (rig.Ping(), rig.Channel.Socket!);

        Assert.True(rig.Client.GameEntry.Network.DestroyNetworkChannel(Constant.NetWork.MainChannel));

        Assert.Null(rig.Await(ping));
        rig.WaitUntil(() => socket.SafeHandle.IsClosed);
        Assert.False(rig.Client.GameEntry.Network.DestroyNetworkChannel(Constant.NetWork.MainChannel));
    }

    [Theory, MemberData(nameof(Transports))]
    public void ARequestThatCannotBeSentFailsAloneAndKeepsItsSecret(ServiceType type)
    {
        using ChannelRig rig = new(type);
        rig.Peer.Answer = (_, _) => new G2C_Ping();
        rig.Connect();

        var before = rig.Ping();
        var tooLarge = rig.Channel.Send<R2C_Login>(
            ChannelRig.PacketOf(new C2R_Login { Password = "secret".PadRight(65_530) }));
        var noRequest = rig.Channel.Send<G2C_Ping>(ChannelRig.PacketOf(new G2C_Test()));
        var nothing = rig.Channel.Send((Packet)null!);
        var after = rig.Ping();

        Assert.StartsWith("send packet too large: 655", rig.FailureOf(tooLarge).Message);
        Assert.IsType<InvalidCastException>(rig.FailureOf(noRequest));
        Assert.Equal("Packet is invalid.", rig.FailureOf(nothing).Message);
        Assert.NotNull(rig.Await(before));
        Assert.NotNull(rig.Await(after));
        Assert.DoesNotContain(rig.Client.Log, line => line.Contains("secret"));
    }
}
