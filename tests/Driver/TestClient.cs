using System.Diagnostics;
using Hexbond.Engine;
using Hexbond.Engine.UI.Windows;
using Hexbond.Game.App;
using Hexbond.Protocol;

namespace Hexbond.Driver;

/// <summary>A whole client without a window, started as the program starts it.</summary>
public class TestClient : UIDriver
{
    /// <param name="server">Without one, the client waits for its server for ever.</param>
    public TestClient(ServerSettings? server = null, GameOptions? game = null, EngineOptions? engine = null)
        : base(engine)
    {
        Host.Services.Register(
            server is null ? new TaskCompletionSource<ServerSettings>().Task : Task.FromResult(server));
        Patience = server is null ? TimeSpan.Zero : TimeSpan.FromSeconds(30);
        GameEntry = GameEntry.Start(Host, game);
    }

    public GameEntry GameEntry { get; }

    /// <summary>A client with tables and texts, but without a server and with no window open.</summary>
    public static TestClient Offline(string? language = null, EngineOptions? engine = null)
    {
        TestClient client =
            new(game: new GameOptions { OpensFirstWindow = false, Language = language }, engine: engine);
        client.Settle();
        return client;
    }

    /// <summary>
    /// Runs one frame. The game's time stands still while a web call is on its way: frames without a window are so
    /// quick that they would run into its time limit.
    /// </summary>
    public override void Step()
    {
        base.Step();
        Receive(() => Host.Web.PendingCount == 0);
    }

    /// <summary>Runs frames that take no time, until something has come over a socket.</summary>
    public void Receive(Func<bool> hasCome)
    {
        var start = Stopwatch.GetTimestamp();
        for (SpinWait pause = default; !hasCome(); pause.SpinOnce())
        {
            if (Stopwatch.GetElapsedTime(start) > TimeSpan.FromSeconds(30))
                throw new TimeoutException($"Nothing has come from the server.\n{string.Join('\n', Log)}");
            Host.Step(0);
        }
    }

    /// <summary>Runs frames until no window waits for its turn or fades any more.</summary>
    public void Settle() => WaitUntil(() => !Host.UI.Transitions.IsRunning);

    /// <summary>Runs frames until a window of this type is shown and has faded in.</summary>
    public T WaitFor<T>(double seconds = 30) where T : Window
    {
        WaitUntil(() => GameEntry.UI.FindWindow<T>() is { Visibility: true, Alpha: 1 }, seconds, typeof(T).Name);
        return GameEntry.UI.FindWindow<T>()!;
    }
}
