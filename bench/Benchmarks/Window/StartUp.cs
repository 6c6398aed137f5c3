using System.Diagnostics;
using Hexbond.Desktop.Windowing;
using Hexbond.Engine;
using Hexbond.Game.App;

namespace Hexbond.Benchmarks.Window;

/// <summary>How long a player waits between starting the program and seeing its first picture.</summary>
internal static class StartUp
{
    public const string FirstFrame = "--first-frame";
    private const int Runs = 5;

    public static Task MeasureAsync()
    {
        double[] seconds = [.. Enumerable.Range(0, Runs).Select(_ => StartOnce()).Order()];
        Console.WriteLine($"Start to first frame: {seconds[0]:0.00} s at best, {seconds[Runs / 2]:0.00} s in the middle of {Runs} starts");
        return Task.CompletedTask;
    }

    /// <summary>What each measured start does: the same as the game, up to its first picture.</summary>
    public static void DrawFirstFrame()
    {
        using var host = new EngineHost(new EngineOptions());
        using var window = new GameWindow(host, new WindowOptions());
        GameEntry.Start(host);
        host.Step(1 / 60.0);
        window.Draw(host);
        Console.WriteLine((DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds);
    }

    private static double StartOnce()
    {
        var start = new ProcessStartInfo("dotnet", [typeof(StartUp).Assembly.Location, FirstFrame]) { RedirectStandardOutput = true };
        using var process = Process.Start(start)!;
        var lines = process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        return double.Parse(lines[^1], System.Globalization.CultureInfo.InvariantCulture);
    }
}
