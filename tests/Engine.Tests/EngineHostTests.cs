using Hexbond.Engine.Graphics.Commands;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Input;
using Hexbond.Engine.Platform;
using Hexbond.Engine.Scenes;
using Hexbond.Tests;

namespace Hexbond.Engine.Tests;

public sealed class EngineHostTests
{
    [Theory]
    [InlineData("close", "start draw draw draw quit")]
    [InlineData("quit", "start draw draw quit")]
    [InlineData("leave", "start draw paused draw back draw quit")]
    [InlineData("fail", "start draw quit")]
    public void RunsWithItsWindowAndEndsInOrder(string play, string expected)
    {
        using TestFolder profile = new();
        EngineHost host = new(new EngineOptions { ProfileFolder = profile.Path });
        ScriptedWindow window = new(play);
        host.Scenes.Create("witness").Add(new Witness { Journal = window.Journal });
        host.Preferences.Set("kept", 1);

        var failure = Record.Exception(() => host.Run(window));

        Assert.Equal(play == "fail", failure is not null);
        var log = File.ReadAllText(Assert.Single(Directory.GetFiles(profile.File("Logs"))));
        Assert.Equal(play == "fail", log.Contains("Error: no picture", StringComparison.Ordinal));
        Assert.Equal(expected, string.Join(' ', window.Journal));
        using EngineHost next = new(new EngineOptions { ProfileFolder = profile.Path });
        Assert.Equal(1, next.Preferences.GetInt("kept"));
    }

    [Fact]
    public void AHitchLengthensNoFrame()
    {
        EngineHost host = new(new EngineOptions());
        ScriptedWindow window = new("hitch");
        host.Run(window);
        Assert.InRange(host.Clock.UnscaledTime, 0.1, 0.31);
    }

    [Fact]
    public void TelemetryGoesToTheLog()
    {
        using TestHost host = new();
        List<TelemetryEvent> reports = [];
        host.Engine.Analytics.Recorded += reports.Add;
        host.Engine.Analytics.Record(
            "login", new Dictionary<string, string> { ["time"] = "12:00", ["language"] = "en-US" });
        Assert.Equal("en-US", Assert.Single(reports).Parameters["language"]);
        Assert.Equal("Info: Analytics: login time=12:00, language=en-US", Assert.Single(host.Entries).ToString());
    }

    private sealed class Witness : Component
    {
        public required List<string> Journal { get; init; }

        protected override void OnStart() => Journal.Add("start");

        protected override void OnPause(bool paused) => Journal.Add(paused ? "paused" : "back");

        protected override void OnQuit() => Journal.Add("quit");
    }

    /// <summary>Shows three frames and closes, unless something happens before.</summary>
    private sealed class ScriptedWindow(string play) : IDisplay
    {
        private int _frames;

        public List<string> Journal { get; } = [];
        public bool CloseRequested => _frames == 3;
        public bool Focused => play != "leave" || _frames != 1;

        public void ReadInput(InputState input)
        {
        }

        public void Draw(EngineHost host)
        {
            _frames++;
            Journal.Add("draw");
            if (play == "quit" && _frames == 2)
                host.Quit();
            if (play == "fail")
                throw new InvalidOperationException("no picture");
            if (play == "hitch" && _frames == 1)
                Thread.Sleep(500);
        }

        public Bitmap Screenshot(EngineHost host) => throw new NotSupportedException();

        public void ExecuteCommandBuffer(CommandBuffer buffer) => throw new NotSupportedException();
    }
}
