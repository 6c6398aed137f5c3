using System.Diagnostics;
using Hexbond.Engine;
using Hexbond.Engine.UI.Windows;
using Hexbond.Game;
using Hexbond.Game.App;
using Hexbond.Game.Online.Room;
using Hexbond.Protocol;
using Hexbond.Protocol.Link;
using Microsoft.Extensions.Time.Testing;

namespace Hexbond.Driver;

/// <summary>
/// A whole client without a window, started as the program starts it. Its network takes no time: between two frames
/// it waits for the server, so that a slow machine plays the same game as a fast one.
/// </summary>
public class TestClient : UIDriver
{
    /// <summary>Only a failing test waits so long.</summary>
    private static readonly TimeSpan SocketPatience = TimeSpan.FromMinutes(2);

    private readonly string? _profileFolder;

    /// <summary>How much of what was sent the server is known to have handled.</summary>
    private (RoomSession? Session, int SentCount) _flushed;

    /// <param name="server">Without one, the client waits for its server for ever.</param>
    public TestClient(ServerSettings? server = null, GameOptions? game = null, EngineOptions? engine = null)
        : base(engine)
    {
        _profileFolder = engine?.ProfileFolder;
        Host.Services.Register(
            () => server is null ? new TaskCompletionSource<ServerSettings>().Task : Task.FromResult(server));
        Host.Services.Register<TimeProvider>(LinkClock);
        ExpectsRoomAnswers = server is not null;
        Patience = server is null ? TimeSpan.Zero : SocketPatience;
        GameEntry = GameEntry.Start(Host, game);
    }

    public GameEntry GameEntry { get; }

    /// <summary>Times the room link's limits. It stands still, so only the test can let one run out.</summary>
    public FakeTimeProvider LinkClock { get; } = new();

    /// <summary>To be cleared while the test keeps the room server from answering.</summary>
    public bool ExpectsRoomAnswers { get; set; }

    /// <summary>To be cleared while the test keeps the web API from answering.</summary>
    public bool ExpectsWebAnswers { get; set; } = true;

    /// <summary>A client with tables and texts, but without a server and with no window open.</summary>
    public static TestClient Offline(string? language = null, EngineOptions? engine = null)
    {
        TestClient client =
            new(game: new GameOptions { OpensFirstWindow = false, Language = language }, engine: engine);
        client.Settle();
        return client;
    }

    /// <summary>Runs one frame, and lets the server answer what it has sent.</summary>
    public override void Step() => Step(Frame);

    /// <inheritdoc cref="Step()"/>
    public void Step(double seconds)
    {
        Host.Step(seconds);
        WaitForAnswers();
    }

    /// <summary>Blocks until all that the room server has sent so far is in the client's queue.</summary>
    public void WaitForPushes()
    {
        if (GameEntry.NetSvc.Session is not { Opened.IsCompleted: true } session)
            return;
        // The server answers in order, so one round trip flushes both directions.
        var back = new TaskCompletionSource();
        _flushed = (session, session.SentCount);
        session.Client.Request(RoomRoutes.FrameInfo, [], _ => back.SetResult(), back.SetResult);
        if (!back.Task.Wait(SocketPatience))
            throw Silence();
    }

    /// <summary>Runs frames that take no time, until something has come over a socket and has been handled.</summary>
    public void Receive(Func<bool> hasCome) => SpinUntil(hasCome, () => Step(0));

    /// <summary>Runs frames until no window waits for its turn or fades any more.</summary>
    public void Settle() => WaitUntil(() => !Host.UI.Transitions.IsRunning);

    /// <summary>Runs frames until a window of this type is shown and has faded in.</summary>
    public T WaitFor<T>(double seconds = 30) where T : Window
    {
        WaitUntil(() => GameEntry.UI.FindWindow<T>() is { Visibility: true, Alpha: 1 }, seconds, typeof(T).Name);
        return GameEntry.UI.FindWindow<T>()!;
    }

    /// <summary>Ends the client, and leaves in its profile only what was on the disk at this moment.</summary>
    public void Crash()
    {
        var folder = _profileFolder ?? throw new InvalidOperationException("This client has no profile.");
        var files = Directory.GetFiles(folder).ToDictionary(file => file, File.ReadAllBytes);
        Dispose();
        Array.ForEach(Directory.GetFiles(folder), File.Delete);
        foreach (var (file, bytes) in files)
            File.WriteAllBytes(file, bytes);
    }

    private void WaitForAnswers()
    {
        var room = GameEntry.NetSvc;
        SpinUntil(
            () => !(ExpectsWebAnswers && Host.Web.PendingCount > 0
                || ExpectsRoomAnswers && room.Session is { Opened.IsCompleted: false }),
            () => Host.MainThread.Run(Host.MainThread.RunPosted));
        if (ExpectsRoomAnswers && room.Session is { SentCount: > 0 } session
            && _flushed != (session, session.SentCount))
            WaitForPushes();
    }

    private void SpinUntil(Func<bool> hasCome, Action work)
    {
        var start = Stopwatch.GetTimestamp();
        for (SpinWait pause = default; !hasCome(); pause.SpinOnce())
        {
            if (Stopwatch.GetElapsedTime(start) > SocketPatience)
                throw Silence();
            work();
        }
    }

    private TimeoutException Silence() => new($"Nothing has come from the server.\n{string.Join('\n', Log)}");
}
