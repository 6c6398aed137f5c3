using System.Diagnostics;

namespace Hexbond.Benchmarks.Window;

/// <summary>Times frames one by one, and prints how they are distributed.</summary>
internal static class FrameTimes
{
    /// <returns>Milliseconds.</returns>
    public static double[] Measure(int frames, Action runFrame) =>
    [
        .. Enumerable.Range(0, frames).Select(_ =>
        {
            var start = Stopwatch.GetTimestamp();
            runFrame();
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }),
    ];

    public static void Report(string what, IEnumerable<double> milliseconds)
    {
        double[] times = [.. milliseconds.Order()];
        var median = times[times.Length / 2];
        Console.WriteLine(
            $"{what}: median {median:0.0} ms ({1000 / median:0} frames a second), "
            + $"fastest tenth within {times[times.Length / 10]:0.0} ms, "
            + $"99 of 100 within {times[times.Length * 99 / 100]:0.0} ms");
    }
}
