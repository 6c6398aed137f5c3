using System.Diagnostics;
using Hexbond.Game.Screens.Frontend.Login;
using Hexbond.Game.Screens.Frontend.Menu;
using Hexbond.Smoke;

namespace Hexbond.Benchmarks.Window;

/// <summary>
/// How long a new player waits from the start of the published Linux program to the menu, if he presses "Play" as
/// soon as it is there.
/// </summary>
internal static class StartUp
{
    /// <summary>Where bench/run has published it.</summary>
    private const string Executable = "artifacts/publish/linux-x64/Hexbond";
    private const int Runs = 5;

    public static Task MeasureAsync()
    {
        var buttons = ButtonPositions.Find();
        using var screen = new VirtualScreen();
        double[] seconds = [.. Enumerable.Range(0, Runs).Select(_ => PlayToMenu(screen, buttons)).Order()];
        Console.WriteLine($"Start to menu: {seconds[0]:0.00} s at best, {seconds[Runs / 2]:0.00} s median of {Runs}");
        return Task.CompletedTask;
    }

    private static double PlayToMenu(VirtualScreen screen, ButtonPositions buttons)
    {
        var watch = Stopwatch.StartNew();
        using var game = new PublishedGame(Executable, screen);
        game.WaitFor<LoginWindow>();
        game.ClickUntil<MainMenuWindow>(buttons.Play);
        var seconds = watch.Elapsed.TotalSeconds;
        game.Close();
        return seconds;
    }
}
