using System.Net.Sockets;
using Google.Protobuf;
using Hexbond.Engine.Logging;
using Hexbond.Game.Online.Link;
using Hexbond.Protocol.Link;
using Hexbond.Protocol.PbAshvale;
using Hexbond.Tests;

namespace Hexbond.Game.Tests.Online.Link;

/// <summary>A server that sends nonsense can end a link, and nothing else.</summary>
public sealed class DamagedBytesTests
{
    private const int Links = 400;

    private readonly Damager _damager = new(seed: 31);
    private readonly MessageProtocol _messages = new(new Dictionary<string, ushort> { ["onFrameMsg"] = 7 });
    private int _frames;

    [Fact]
    public async Task EveryLinkEndsOnceAndTheNextOneWorks()
    {
        for (var link = 0; link < Links; link++)
            await RunAsync(_damager.Damage);
        _frames = 0;
        await RunAsync(bytes => bytes);
        Assert.Equal(2, _frames);
    }

    private async Task RunAsync(Func<byte[], byte[]> damage)
    {
        using var server = new ScriptedServer();
        using var client = new VantorClient(new Log());
        var ends = 0;
        var ended = new TaskCompletionSource();
        client.Ended += _ =>
        {
            ends++;
            ended.TrySetResult();
        };
        client.On("onFrameMsg", body => _frames += onFrameMsgNotify.Parser.ParseFrom(body).Frames.Count);
        var opened = client.Init("127.0.0.1", server.Port, () => client.Connect(_ => { }));
        await server.AcceptAsync();
        try
        {
            await server.WriteAsync(damage(PackageProtocol.Encode(PackageType.PKG_HANDSHAKE, Welcome.ToBytes())));
            await server.WriteAsync(damage(HonestPackages()));
            server.Close();
        }
        catch (Exception exception) when (exception is IOException or SocketException or ObjectDisposedException)
        {
            // The client has had enough already.
        }

        await ended.Task.WaitAsync(TimeSpan.FromSeconds(10), TestContext.Current.CancellationToken);
        await opened;
        Assert.Equal(1, ends);
    }

    private static HandshakeReply Welcome => new(200, new(10, new() { ["onFrameMsg"] = 7 }));

    private byte[] HonestPackages()
    {
        var frames = new onFrameMsgNotify
        {
            Frames = { new FrameData { Input = { new Input { SelectReady = new() } } }, new FrameData { FrameID = 5 } },
        };
        var push = _messages.Encode(new(MessageType.MSG_PUSH, 0, "onFrameMsg", frames.ToByteArray()));
        var response = _messages.Encode(new(MessageType.MSG_RESPONSE, 1, "", [1, 2]));
        return
        [
            .. PackageProtocol.Encode(PackageType.PKG_HEARTBEAT, []),
            .. PackageProtocol.Encode(PackageType.PKG_DATA, response),
            .. PackageProtocol.Encode(PackageType.PKG_DATA, push),
        ];
    }
}
