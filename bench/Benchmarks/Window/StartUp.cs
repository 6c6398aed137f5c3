using System.Diagnostics;
using System.Globalization;
using Hexbond.Desktop.Audio;
using Hexbond.Desktop.Online;
using Hexbond.Desktop.Windowing;
using Hexbond.Engine;
using Hexbond.Game.App;
using Hexbond.Game.Screens.Frontend.Login;
using Hexbond.Game.Screens.Frontend.Menu;
using Hexbond.Game.Screens.Frontend.Title;
using Hexbond.LocalServer;

namespace Hexbond.Benchmarks.Window;

/// <summary>
/// How long a new player waits from the start of the program to its first picture, and to the menu if he presses
/// "Play" as soon as it is there.
/// </summary>
internal static class StartUp
{
    public const string OneStart = "--one-start";
    private const int Runs = 5;

    public static Task MeasureAsync()
    {
        double[][] runs = [.. Enumerable.Range(0, Runs).Select(_ => StartProcess())];
        foreach (var (index, goal) in new[] { "first picture", "login", "menu" }.Index())
        {
            double[] seconds = [.. runs.Select(run => run[index]).Order()];
            Console.WriteLine(
                $"Start to {goal}: {seconds[0]:0.00} s at best, {seconds[Runs / 2]:0.00} s median of {Runs}");
        }

        return Task.CompletedTask;
    }

    /// <summary>
    /// What each measured start does: the same as the game, with a new profile and a server of its own.
    /// </summary>
    public static void PlayToMenu()
    {
        var folder = Directory.CreateTempSubdirectory("hexbond-");
        Play(folder.FullName);
        folder.Delete(recursive: true);
    }

    private static void Play(string folder)
    {
        using var host = new EngineHost(new EngineOptions { ProfileFolder = Path.Combine(folder, "Profile") });
        var server = new ServerOptions { Folder = folder, RoomPort = 0, WebPort = 0 };
        using var access = new ServerAccess(host, null, server);
        using var audio = new AudioOutput(host);
        using var window = new GameWindow(host, new WindowOptions());
        var ui = GameEntry.Start(host).UI;
        var start = Process.GetCurrentProcess().StartTime;
        var last = Stopwatch.GetTimestamp();

        RunUntil(() => ui.FindWindow<SplashWindow>() is { Visibility: true });
        RunUntil(() => ui.FindWindow<LoginWindow>() is { Visibility: true });
        host.MainThread.Run(ui.FindWindow<LoginWindow>()!.BtnLogin.Press);
        RunUntil(() => ui.FindWindow<MainMenuWindow>() is { Visibility: true });

        void RunUntil(Func<bool> isThere)
        {
            while (!isThere())
            {
                var now = Stopwatch.GetTimestamp();
                host.Step(Math.Min(Stopwatch.GetElapsedTime(last, now).TotalSeconds, 0.1));
                window.Draw(host);
                last = now;
            }

            Console.WriteLine((DateTime.Now - start).TotalSeconds.ToString(CultureInfo.InvariantCulture));
        }
    }

    private static double[] StartProcess()
    {
        var start = new ProcessStartInfo("dotnet", [typeof(StartUp).Assembly.Location, OneStart])
        {
            RedirectStandardOutput = true,
        };
        using var process = Process.Start(start)!;
        var lines = process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        return [.. lines[^3..].Select(line => double.Parse(line, CultureInfo.InvariantCulture))];
    }
}
