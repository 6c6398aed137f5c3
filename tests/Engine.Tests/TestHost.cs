using Hexbond.Engine.Logging;

namespace Hexbond.Engine.Tests;

/// <summary>An engine without a window, whose log can be read.</summary>
internal sealed class TestHost : IDisposable
{
    public TestHost(EngineOptions? options = null)
    {
        Engine = new EngineHost(options ?? new EngineOptions());
        Engine.Log.Written += Entries.Add;
    }

    public EngineHost Engine { get; }
    public List<LogEntry> Entries { get; } = [];

    public void Step(int frames = 1, double seconds = 0.1)
    {
        for (var i = 0; i < frames; i++)
            Engine.Step(seconds);
    }

    public void Dispose() => Engine.Dispose();
}
