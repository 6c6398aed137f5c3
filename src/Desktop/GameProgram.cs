using Hexbond.Desktop.Audio;
using Hexbond.Desktop.Online;
using Hexbond.Desktop.Windowing;
using Hexbond.Engine;
using Hexbond.Engine.Assets;
using Hexbond.Engine.Graphics2D.Text;
using Hexbond.Engine.Logging;
using Hexbond.Game;
using Hexbond.Game.App;
using Hexbond.LocalServer;
using SkiaSharp;

namespace Hexbond.Desktop;

/// <summary>The game from its options to its last frame.</summary>
internal static class GameProgram
{
    /// <returns>The program's exit code.</returns>
    public static int Run(string[] args)
    {
        var command = new GameCommand(Environment.GetEnvironmentVariable);
        var answer = SystemMessage.HasTerminal ? null : new StringWriter();
        if (!CommandLine.TryParse(command, args, out var parsed, out var exitCode, answer))
        {
            if (answer is not null)
                SystemMessage.Show($"{answer}", isError: exitCode != 0);
            return exitCode;
        }

        var start = command.Read(parsed);

        var host = new EngineHost(new EngineOptions
        {
            ProfileFolder = start.ProfileFolder,
            DeviceId = start.DeviceId,
            // The log file has all the rest, such as the probes' reports.
            LogSink = entry =>
            {
                if (entry.Level >= LogLevel.Warning)
                    SystemMessage.Write($"{entry}");
            },
        });
        try
        {
            Play(host, start);
            return 0;
        }
        catch (Exception exception)
        {
            host.Log.Failure(exception);
            FailureWindow.Show(exception, isLogged: true);
            return 1;
        }
    }

    private static void Play(EngineHost host, StartOptions start)
    {
        CheckFonts(host.Assets);
        using var access = new ServerAccess(host, start.Server, new ServerOptions());
        using var audio = new AudioOutput(host);
        using var window = new GameWindow(host, new WindowOptions());
        GameEntry.Start(host, new GameOptions { Language = start.Language });
#if DEBUG
        Hexbond.Game.Diagnostics.Commands.GMSystem.Install(host);
#endif
        host.MainThread.Post(() => host.MainThread.Forget(JitWarmUp.Start()));
        host.Run(window);
    }

    /// <summary>Without letters the game would run, and say nothing.</summary>
    private static void CheckFonts(AssetLibrary assets)
    {
        foreach (var font in Enum.GetValues<Font>())
        {
            if (assets.Load<Typeface>($"Art/Fonts/{font}") is null && SKTypeface.Default.GlyphCount == 0)
                throw new FileNotFoundException($"The font '{font}' is missing.");
        }
    }
}
