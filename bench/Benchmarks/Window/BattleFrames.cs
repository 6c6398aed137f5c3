using System.Diagnostics;
using Hexbond.Desktop.Windows;
using Hexbond.Engine;
using Hexbond.Game.Match;

namespace Hexbond.Benchmarks.Window;

/// <summary>How long a frame of a battle takes, from the player's input to the picture in the window.</summary>
internal static class BattleFrames
{
    private const int Runs = 6;
    private const int Frames = 300;

    /// <summary>Prints the calmest of several runs: other programs only ever make a frame slower.</summary>
    public static void Measure()
    {
        using var host = new EngineHost(new EngineOptions());
        var options = new WindowOptions();
        using var window = new GameWindow(host, options);
        host.Clock.TargetFrameRate = 0;
        PracticeMatch.Open(host);
        Run(host, window);
        var runs = Enumerable.Range(0, Runs).Select(_ => Run(host, window)).ToArray();
        var (median, slow) = runs.MinBy(run => run.Median);
        Console.WriteLine($"Battle, {options.Width} x {options.Height}: median {median:0.0} ms ({1000 / median:0} frames a second), 99th percentile {slow:0.0} ms");
        Console.WriteLine("  all runs: " + string.Join(", ", runs.Select(run => $"{run.Median:0.0}/{run.Slow:0.0}")));
    }

    private static (double Median, double Slow) Run(EngineHost host, GameWindow window)
    {
        var times = new double[Frames];
        for (int i = 0; i < Frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            window.ReadInput(host.Input);
            host.Step(1 / 60.0);
            window.Draw(host);
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        return (times[Frames / 2], times[Frames * 99 / 100]);
    }
}
