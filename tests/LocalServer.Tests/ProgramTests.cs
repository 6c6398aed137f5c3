using System.Diagnostics;
using Hexbond.Protocol;
using Hexbond.Tests;

namespace Hexbond.LocalServer.Tests;

public sealed class ProgramTests : IDisposable
{
    private readonly TemporaryFolder _folder = new();

    public void Dispose() => _folder.Dispose();

    /// <summary>The line that it prints is enough for a client, and its users are there at the next start.</summary>
    [Fact]
    public async Task RunsAloneUntilItIsStopped()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows has no signal that asks one process to stop.");
        foreach (var isNew in new[] { true, false })
        {
            string[] command =
                [typeof(GameServer).Assembly.Location, "--folder", _folder.Path, "--room-port", "0", "--web-port", "0"];
            var start = new ProcessStartInfo("dotnet", command) { RedirectStandardOutput = true };
            using var program = Process.Start(start)!;
            await program.StandardOutput.ReadLineAsync(TestContext.Current.CancellationToken);
            var invitation = await program.StandardOutput.ReadLineAsync(TestContext.Current.CancellationToken);
            var settings = ServerSettings.Parse(invitation!.Split(' ')[^1]);
            using var caller = new WebCaller(settings);
            var user = await caller.SignInAsync();
            Assert.Equal(isNew, user.isNew);
            using var player = new ScriptedPlayer(settings, user);
            Assert.Null((await player.LoginAsync()).Error);

            Process.Start("kill", ["-TERM", $"{program.Id}"]).Dispose();
            await program.WaitForExitAsync(TestContext.Current.CancellationToken);
            Assert.Equal(0, program.ExitCode);
        }
    }
}
