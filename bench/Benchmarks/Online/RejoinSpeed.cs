using System.Diagnostics;
using Hexbond.Driver;
using Hexbond.Game.Screens.Battle.Hud;
using Hexbond.Simulation.Battle.Match;

namespace Hexbond.Benchmarks.Online;

/// <summary>
/// How long a client that rejoins from frame 0 in the last round of a third fight takes from the battle's start until
/// its HUD shows the present. Every selection of that match has lasted its whole ninety seconds.
/// </summary>
internal static class RejoinSpeed
{
    private const int Burst = 19;

    public static Task MeasureAsync() => Enumerable.Range(1, 20).Any(TryMeasure)
        ? Task.CompletedTask
        : throw new InvalidOperationException("None of the matches has reached a third fight.");

    private static bool TryMeasure(int seed)
    {
        using var server = new TestServer(hasBot: true, seed);
        if (PlayToTheLastRound(server) is not { } frames)
            return false;

        using var player = new OnlinePlayer(server, "device"); // without a profile, so it knows of no later point
        var feed = player.GameEntry.NetSvc.Feed;
        player.PressPlay();
        player.WaitUntil(() => feed.IsTickFight);
        var start = Stopwatch.GetTimestamp();
        player.WaitUntil(() => feed.FrameID == frames);
        var caughtUp = Stopwatch.GetElapsedTime(start);
        var firstFrame = player.Host.Clock.FrameCount;
        player.WaitFor<FightWindow>();
        Console.WriteLine(
            $"Rejoin over {frames} frames: caught up in {caughtUp.TotalMilliseconds:0} ms; the HUD has faded "
            + $"in after {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms of work and "
            + $"{player.Host.Clock.FrameCount - firstFrame} more frames");
        return true;
    }

    /// <returns>The frames so far; null when there is no third fight.</returns>
    private static int? PlayToTheLastRound(TestServer server)
    {
        using var player = new OnlinePlayer(server, "device");
        var feed = player.GameEntry.NetSvc.Feed;
        player.Await(() => player.GameEntry.Role.SendAutoSkill(true)); // or the bot wins at once
        player.PressPlay();
        player.PressFight();
        player.WaitUntil(() => player.GameEntry.Game.IsRunning && feed.IsTickFight);
        for (var frames = 5 * Burst; player.Match.Phase != MatchPhase.MatchResult; frames += 5 * Burst)
        {
            for (var push = 0; push < Burst; push++)
                server.Server.PushFrames();
            player.Receive(() => feed.FrameID == frames);
            if (player.Match is { Phase: MatchPhase.RoundDecided, FightInfo: { FightCount: 3, RoundCount: 3 } })
                return frames;
        }

        return null;
    }
}
