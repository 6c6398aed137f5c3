using System.Collections.Concurrent;
using Hexbond.LocalServer;
using Hexbond.Protocol;

namespace Hexbond.Driver;

/// <summary>
/// The real server in this process, on free ports and in a folder that goes with it. Its line-ups are seeded, it
/// pushes frames only when <see cref="GameServer.PushFrames"/> is called, and its bot comes at once or never.
/// </summary>
public sealed class TestServer : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("hexbond-");
    private readonly SkippingClock _clock = new();
    private readonly ServerOptions _options;
    private GameServer? _server;

    /// <summary>Tests run their frames on the pool's threads, and the sockets must not wait for new ones.</summary>
    static TestServer() => ThreadPool.SetMinThreads(4 * Environment.ProcessorCount, Environment.ProcessorCount);

    public TestServer(bool hasBot = true, int seed = 1, TimeSpan heartbeat = default)
    {
        _options = new()
        {
            Folder = Folder,
            RoomPort = 0,
            WebPort = 0,
            Seed = seed,
            Heartbeat = heartbeat,
            BotDelay = TimeSpan.FromTicks(hasBot ? 1 : 0),
            StartDelay = TimeSpan.Zero,
            FrameInterval = null,
            Faults = Faults,
            Clock = _clock,
            Log = Log.Enqueue,
        };
        Start();
        Settings = Server.Settings;
        _options = _options with { RoomPort = Settings.RoomPort, WebPort = new Uri(Settings.WebAddress).Port };
    }

    public GameServer Server => _server ?? throw new InvalidOperationException("The server has been stopped.");

    public ServerSettings Settings { get; }

    /// <summary>Holds the users.</summary>
    public string Folder => _folder.FullName;

    public ServerFaults Faults { get; } = new();

    public ConcurrentQueue<string> Log { get; } = [];

    /// <summary>Lets the server's time pass without waiting for it.</summary>
    public void Skip(TimeSpan time) => _clock.Skip(time);

    /// <summary>After <see cref="Stop"/>: the same users at the same address, and no matches.</summary>
    /// <remarks>On the pool, or the server would await on the thread of some client's frames.</remarks>
    public void Start() => _server = Task.Run(() => GameServer.StartAsync(_options)).Result;

    public void Stop()
    {
        if (_server is { } server)
            Task.Run(() => server.DisposeAsync().AsTask()).Wait();
        _server = null;
    }

    public void Dispose()
    {
        Stop();
        _folder.Delete(recursive: true);
    }

    private sealed class SkippingClock : TimeProvider
    {
        private long _skipped;

        public override long GetTimestamp() => base.GetTimestamp() + Volatile.Read(ref _skipped);

        public void Skip(TimeSpan time) =>
            Interlocked.Add(ref _skipped, (long)(time.TotalSeconds * TimestampFrequency));
    }
}
