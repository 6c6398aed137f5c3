using System.Net.Sockets;
using System.Text;
using Google.Protobuf;
using Hexbond.Protocol.Link;
using Hexbond.Protocol.PbAshvale;
using Hexbond.Protocol.PbCommon;
using Hexbond.Protocol.Web;
using Hexbond.Tests;

namespace Hexbond.LocalServer.Tests;

/// <summary>Seconds of nonsense for both servers end in refusals; the next honest player is served as ever.</summary>
public sealed class DamagedRequestsTests
{
    private const int MostGrowth = 20_000_000;

    private static readonly TimeSpan Duration = TimeSpan.FromSeconds(5);

    private readonly MessageProtocol _messages = new();

    [Fact]
    public async Task TheServerOutlivesThem()
    {
        await using var test = await TestServer.StartAsync();
        var settings = test.Server.Settings;
        using var caller = new WebCaller(settings);
        var first = HonestPackages(await caller.SignInAsync(new('a', 32)));
        var second = HonestPackages(await caller.SignInAsync(new('b', 32)));
        (int Port, Func<byte[]> Honest)[] targets =
        [
            (settings.RoomPort, () => first),
            (settings.RoomPort, () => second),
            (new Uri(settings.WebAddress).Port, () => HonestCall(caller.SignQuery())),
        ];
        var before = GC.GetTotalMemory(forceFullCollection: true);
        await Task.WhenAll(targets.Select((target, seed) =>
            Task.Run(() => AttackAsync(target.Port, target.Honest, seed), TestContext.Current.CancellationToken)));
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, long.MinValue, MostGrowth);

        using var player = await test.SignInAsync(1);
        Assert.Null((await player.LoginAsync()).Error);
        Assert.Null((await player.MatchAsync()).Error);
    }

    private static async Task AttackAsync(int port, Func<byte[]> honest, int seed)
    {
        var damager = new Damager(seed);
        var end = DateTime.UtcNow + Duration;
        for (var number = 0; DateTime.UtcNow < end; number++)
        {
            using var client = new TcpClient();
            await client.ConnectAsync("127.0.0.1", port);
            var stream = client.GetStream();
            try
            {
                await stream.WriteAsync(number % 4 == 0 ? damager.Random(200) : damager.Damage(honest()));
                client.Client.Shutdown(SocketShutdown.Send);
                await stream.CopyToAsync(Stream.Null).WaitAsync(TimeSpan.FromSeconds(30));
            }
            catch (Exception exception) when (exception is IOException or SocketException)
            {
                // The server has had enough.
            }
        }
    }

    private byte[] HonestPackages(AuthData user) =>
    [
        .. PackageProtocol.Encode(PackageType.PKG_HANDSHAKE, []),
        .. PackageProtocol.Encode(PackageType.PKG_HANDSHAKE_ACK, []),
        .. PackageProtocol.Encode(PackageType.PKG_HEARTBEAT, []),
        .. Request(RoomRoutes.Login, new LoginRequest { Uid = user.uid, Token = user.token, Version = "0.0.1" }),
        .. Request(RoomRoutes.Match, new MatchRequest { GameType = gameType.Ashvale, MaxPlayerCount = 2 }),
        .. Request(RoomRoutes.Progress, new ProgressRequest { Progress = 3 }),
        .. Request(RoomRoutes.Input, new Input { Sid = 2, SelectReady = new() { Ready = true } }),
    ];

    private byte[] Request(string route, IMessage body)
    {
        var message = _messages.Encode(new(MessageType.MSG_REQUEST, 1, route, body.ToByteArray()));
        return PackageProtocol.Encode(PackageType.PKG_DATA, message);
    }

    private static byte[] HonestCall(string query)
    {
        const string Body = "openid=0123456789abcdef0123456789abcdef&username=7";
        return Encoding.UTF8.GetBytes(
            $"POST {Routes.Paths[RouterType.userlogin]}?{query} HTTP/1.1\r\nHost: localhost\r\nConnection: close\r\n"
            + $"Content-Type: application/x-www-form-urlencoded\r\nContent-Length: {Body.Length}\r\n\r\n{Body}");
    }
}
