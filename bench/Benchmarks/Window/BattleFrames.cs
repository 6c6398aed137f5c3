using Hexbond.Desktop;
using Hexbond.Desktop.Windowing;
using Hexbond.Driver;
using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Match;

namespace Hexbond.Benchmarks.Window;

/// <summary>How long the frames of a real match against the bot take, up to the picture in the window.</summary>
internal static class BattleFrames
{
    private const int Frames = 500;

    /// <summary>A round's first frames: its heroes, bars and cards appear.</summary>
    private const int StartFrames = 30;

    /// <summary>Plays the first fight. The fighting of its two small rounds is not drawn, to save time.</summary>
    public static Task MeasureAsync()
    {
        using var player = new BotMatch();
        using var window = new GameWindow(player.Host, new WindowOptions());
        player.Host.Display = window;
        player.Host.Clock.TargetFrameRate = 0;

        // In the game it is done long before a match is found.
        JitWarmUp.Start().Wait();
        var draws = true;
        player.Stepped += () =>
        {
            if (draws)
                window.Draw(player.Host);
        };
        player.Begin();
        FrameTimes.Report("Selection with ten moving heroes", Time(Frames));

        // A press takes frames, in which the first round must not begin unmeasured.
        player.IsServerSilent = true;
        player.Press("btnReady");
        player.IsServerSilent = false;
        var hitches = new List<double>();
        for (var round = 1; round <= GameCfg.MaxRound; round++)
        {
            var first = 0.0;
            while (player.Match.FightInfo.RoundCount < round)
            {
                draws = player.Match.Phase is MatchPhase.Select or MatchPhase.RoundResult;
                first = Time(1)[0];
            }

            hitches.Add(Math.Max(first, Time(StartFrames)[^1]));
        }

        // The heroes have met, and release their first skills.
        draws = false;
        player.Wait(3);
        draws = true;
        FrameTimes.Report("Five against five under the HUD", Time(Frames));
        Console.WriteLine($"Longest frame as a round starts: {string.Join(", ", hitches.Select(ms => $"{ms:0} ms"))}");
        return Task.CompletedTask;

        double[] Time(int frames) => FrameTimes.Measure(frames, player.Step);
    }
}
