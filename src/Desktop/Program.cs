using Hexbond.Desktop;
using Hexbond.Desktop.Audio;
using Hexbond.Desktop.Online;
using Hexbond.Desktop.Windowing;
using Hexbond.Engine;
using Hexbond.Engine.Logging;
using Hexbond.Game.App;
using Hexbond.LocalServer;

var command = new GameCommand(Environment.GetEnvironmentVariable);
if (!CommandLine.TryParse(command, args, out var parsed, out var exitCode))
    return exitCode;
var start = command.Read(parsed);

var host = new EngineHost(new EngineOptions
{
    ProfileFolder = start.ProfileFolder,
    DeviceId = start.DeviceId,
    // The log file has all the rest, such as the probes' reports.
    LogSink = entry =>
    {
        if (entry.Level >= LogLevel.Warning)
            Console.Error.WriteLine(entry);
    },
});
using var access = new ServerAccess(host, start.Server, new ServerOptions());
using var audio = new AudioOutput(host);
using var window = new GameWindow(host, new WindowOptions());
GameEntry.Start(host, new GameOptions { Language = start.Language });
#if DEBUG
Hexbond.Game.Diagnostics.Commands.GMSystem.Install(host);
#endif
host.MainThread.Post(() => host.MainThread.Forget(JitWarmUp.Start()));
host.Run(window);
return 0;
