using System.Diagnostics;
using Hexbond.LocalServer;
using Hexbond.Protocol.Link;
using Hexbond.Protocol.PbCommon;
using Hexbond.Tests;

namespace Hexbond.Benchmarks.Online;

/// <summary>How far from their time the server's frames reach a hundred pairs of players at once.</summary>
internal static class PushPunctuality
{
    private const int Pairs = 100;
    private const int Pushes = 200;

    public static async Task MeasureAsync()
    {
        var folder = Directory.CreateTempSubdirectory("hexbond-");
        await using (var server = await GameServer.StartAsync(new() { Folder = folder.FullName, RoomPort = 0, WebPort = 0 }))
        {
            var players = new List<ScriptedPlayer>();
            using var caller = new WebCaller(server.Settings);
            for (var number = 0; number < 2 * Pairs; number++)
                players.Add(new(server.Settings, await caller.SignInAsync($"{number:x32}")));

            double[] delays = [.. (await Task.WhenAll(players.Select(PlayAsync))).SelectMany(delay => delay).Order()];
            Console.WriteLine($"{delays.Length} pushes to {players.Count} players: half of them within {At(0.5):0.0} ms of their time, "
                + $"99 of 100 within {At(0.99):0.0} ms, the worst {delays[^1]:0.0} ms");
            players.ForEach(player => player.Dispose());

            double At(double share) => delays[(int)(share * delays.Length)];
        }

        folder.Delete(recursive: true);
    }

    /// <returns>The distance of every push from its time, in milliseconds.</returns>
    private static async Task<IEnumerable<double>> PlayAsync(ScriptedPlayer player)
    {
        var start = 0L;
        var delays = new List<double>();
        var isDone = new TaskCompletionSource();
        player.Client.On(RoomRoutes.OnStartGame, _ => start = Stopwatch.GetTimestamp());
        player.Client.On(RoomRoutes.OnFrameMsg, _ =>
        {
            delays.Add(Math.Abs(Stopwatch.GetElapsedTime(start).TotalMilliseconds - 100 * (delays.Count + 1)));
            player.Play(new() { Sid = 3, ReleaseSkill = new() { EntityID = delays.Count } });
            if (delays.Count == Pushes)
                isDone.SetResult();
        });
        await player.LoginAsync();
        await player.MatchAsync();
        await player.ExpectAsync<JoinRoomResponse>(RoomRoutes.OnJoinRoom);
        await player.LoadAsync();
        await isDone.Task;
        return delays.Take(Pushes);
    }
}
