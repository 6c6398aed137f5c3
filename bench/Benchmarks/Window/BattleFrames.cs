using System.Diagnostics;
using Hexbond.Desktop.Windowing;
using Hexbond.Engine;
using Hexbond.Gallery.Fights;
using Hexbond.Game.App;

namespace Hexbond.Benchmarks.Window;

/// <summary>How long a frame of a battle takes, from the player's input to the picture in the window.</summary>
internal static class BattleFrames
{
    private const int Runs = 6;
    private const int Frames = 300;
    private static readonly int[] FiveHeroes = [1222, 20009, 1207, 1208, 20006];

    /// <summary>Prints the calmest of several runs: other programs only ever make a frame slower.</summary>
    public static Task MeasureAsync()
    {
        using var host = new EngineHost(new EngineOptions());
        var options = new WindowOptions();
        using var window = new GameWindow(host, options);
        host.Clock.TargetFrameRate = 0;
        var match = GameEntry.Start(host, new GameOptions { OpensFirstWindow = false }).Owner.Add<RoundShow>();
        match.OwnHeroes = FiveHeroes;
        Run(host, window);
        var runs = new (double Median, double Slow)[Runs];
        for (var i = 0; i < Runs; i++)
        {
            match.BeginRound();
            runs[i] = Run(host, window);
        }

        var (median, slow) = runs.MinBy(run => run.Median);
        Console.WriteLine(
            $"Five against five, {options.Width} x {options.Height}: median {median:0.0} ms ({1000 / median:0} frames a second), "
            + $"99 of 100 within {slow:0.0} ms; medians of all runs: {string.Join(", ", runs.Select(run => $"{run.Median:0.0}"))}");
        return Task.CompletedTask;
    }

    private static (double Median, double Slow) Run(EngineHost host, GameWindow window)
    {
        var times = new double[Frames];
        for (var i = 0; i < Frames; i++)
        {
            var start = Stopwatch.GetTimestamp();
            window.ReadInput(host.Input);
            host.Step(1 / 60.0);
            window.Draw(host);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        Array.Sort(times);
        return (times[Frames / 2], times[Frames * 99 / 100]);
    }
}
