using Hexbond.Desktop.Audio;
using Hexbond.Desktop.Online;
using Hexbond.Desktop.Windowing;
using Hexbond.Engine;
using Hexbond.Game.Match;
using Hexbond.LocalServer;
using Hexbond.Protocol;

ServerSettings? server = null;
try
{
    if (args is ["--server", .. var rest])
        server = ServerSettings.Parse(string.Concat(rest)); // copied from a terminal, a long line falls into pieces
}
catch (FormatException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 2;
}

// Two clients can play against each other on one machine when each has a profile of its own.
var userFolder = Environment.GetFolderPath(
    Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
var host = new EngineHost(new EngineOptions
{
    ProfileFolder = Environment.GetEnvironmentVariable("HEXBOND_PROFILE") ?? Path.Combine(userFolder, "Hexbond", "Profile"),
    DeviceId = Environment.GetEnvironmentVariable("HEXBOND_DEVICE"),
    LogSink = entry => Console.Error.WriteLine(entry),
});
using var access = new ServerAccess(host, server, new ServerOptions());
using var audio = new AudioOutput(host);
using var window = new GameWindow(host, new WindowOptions());
PracticeMatch.Open(host);
host.Run(window);
return 0;
