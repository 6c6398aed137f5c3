using System.Diagnostics;
using Hexbond.Desktop;
using Hexbond.Desktop.Windowing;
using Hexbond.Driver;
using Hexbond.Engine;
using Hexbond.Game.App;
using Hexbond.Protocol;
using Hexbond.Rounds;
using Hexbond.Simulation.Battle;

namespace Hexbond.Benchmarks.Window;

/// <summary>How long the frames of a match take, from the player's input to the picture in the window.</summary>
internal static class BattleFrames
{
    private const double FrameSeconds = 1 / 60.0;

    /// <summary>A round's first frames: its heroes, bars and cards appear.</summary>
    private const int StartFrames = 30;

    /// <summary>Ten seconds, in which the ten heroes meet and release their first skills.</summary>
    private const int FightFrames = 600;

    /// <summary>
    /// Plays a match's first fight under its HUD. What lies between the measured frames is not drawn.
    /// </summary>
    public static Task MeasureAsync()
    {
        using var host = new EngineHost(new EngineOptions());
        var options = new WindowOptions();
        using var window = new GameWindow(host, options);
        host.Services.Register(new TaskCompletionSource<ServerSettings>().Task);
        var entry = GameEntry.Start(host, new GameOptions { OpensFirstWindow = false });
        host.Clock.TargetFrameRate = 0;
        FedMatch? match = null;
        Frame();

        // In the game it is done long before a match is found.
        JitWarmUp.Start().Wait();
        match = new FedMatch(entry, SampleMatch.Golden, () => Frame());

        var hitches = new List<double>();
        for (var round = 1; round <= GameCfg.MaxRound; round++)
        {
            var first = 0.0;
            while (match.Flow.FightInfo.RoundCount < round)
                first = Frame(draws: !match.Flow.TickExecute || round == 1);
            hitches.Add(Math.Max(first, Frames(StartFrames)[^1]));
        }

        var times = Frames(FightFrames);
        var median = times[FightFrames / 2];
        Console.WriteLine(
            $"Five against five, {options.Width} x {options.Height}: median {median:0.0} ms "
            + $"({1000 / median:0} frames a second), 99 of 100 within {times[FightFrames * 99 / 100]:0.0} ms");
        Console.WriteLine($"Longest frame as a round starts: {string.Join(", ", hitches.Select(ms => $"{ms:0} ms"))}");
        return Task.CompletedTask;

        double[] Frames(int count) => [.. Enumerable.Range(0, count).Select(_ => Frame()).Order()];

        double Frame(bool draws = true)
        {
            var start = Stopwatch.GetTimestamp();
            window.ReadInput(host.Input);
            match?.Feed(FrameSeconds);
            host.Step(FrameSeconds);
            if (draws)
                window.Draw(host);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
    }
}
