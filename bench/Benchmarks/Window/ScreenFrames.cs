using System.Diagnostics;
using Hexbond.Desktop.Windowing;
using Hexbond.Driver;
using Hexbond.Simulation.Battle.Match;

namespace Hexbond.Benchmarks.Window;

/// <summary>How long the frames of a real match take: the selection, and five against five under the HUD.</summary>
internal static class ScreenFrames
{
    private const int Frames = 500;

    public static Task MeasureAsync()
    {
        using var player = new BotMatch();
        using var window = new GameWindow(player.Host, new WindowOptions());
        player.Host.Clock.TargetFrameRate = 0;
        player.Begin();
        Measure("Selection with ten moving heroes");
        player.Press("btnReady");
        player.WaitUntil(() => player.Match is { Phase: MatchPhase.Round, FightInfo.RoundCount: 3 }, seconds: 200);
        Measure("Five against five under the HUD");
        return Task.CompletedTask;

        void Measure(string what)
        {
            var times = new double[Frames];
            for (var i = 0; i < Frames; i++)
            {
                var start = Stopwatch.GetTimestamp();
                player.Step();
                window.Draw(player.Host);
                times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }

            Array.Sort(times);
            Console.WriteLine(
                $"{what}: median {times[Frames / 2]:0.0} ms ({1000 / times[Frames / 2]:0} frames a second), "
                + $"fastest tenth within {times[Frames / 10]:0.0} ms, "
                + $"99 of 100 within {times[Frames * 99 / 100]:0.0} ms");
        }
    }
}
