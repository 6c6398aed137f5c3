using Hexbond.Game.Screens.Battle.Selection;
using Hexbond.Simulation.Battle.Match;
using Hexbond.Simulation.Lockstep;

namespace Hexbond.Driver;

/// <summary>A player against the bot, on a server of his own that pushes a logic step every sixth frame.</summary>
public sealed class BotMatch : OnlinePlayer
{
    private const int FramesPerStep = 6;
    private const int FrameIdsPerPush = 5;

    private readonly TestServer _server;
    private int _frames;
    private int _pushedFrameID;

    public BotMatch(int seed = 1, string? language = null) : this(new TestServer(seed: seed), language)
    {
    }

    private BotMatch(TestServer server, string? language) : base(server, "player", language: language) =>
        _server = server;

    /// <summary>Comes after every frame, when a window would draw it.</summary>
    public event Action? Stepped;

    /// <summary>While it is set no frames come, so no input comes back either.</summary>
    public bool IsServerSilent { get; set; }

    /// <summary>From the login to the first selection.</summary>
    public HeroSelectWindow Begin()
    {
        PressPlay();
        return EnterMatch();
    }

    /// <summary>From the menu to the first selection.</summary>
    public HeroSelectWindow EnterMatch()
    {
        _pushedFrameID = 0;
        PressFight();
        WaitUntil(() => GameEntry.Game.Flow is { Phase: MatchPhase.Select });
        Settle();
        return WaitFor<HeroSelectWindow>();
    }

    public void WaitFor(MatchPhase phase) => WaitUntil(() => Match.Phase == phase, seconds: 200);

    /// <summary>One frame, before which the client has hung for so long while the server went on.</summary>
    public void Stall(double seconds)
    {
        for (var step = 0; step < seconds * LogicStep.PerSecond; step++)
            Push();
        WaitForPushes();
        base.Step();
        Stepped?.Invoke();
    }

    public override void Step()
    {
        var feed = GameEntry.NetSvc.Feed;
        if (feed.IsTickFight && !IsServerSilent && Match.Phase != MatchPhase.MatchResult
            && ++_frames % FramesPerStep == 0)
        {
            Push();
            WaitForPushes();
            Receive(() => feed.FrameID >= _pushedFrameID);
        }

        base.Step();
        Stepped?.Invoke();
    }

    public override void Dispose()
    {
        base.Dispose();
        _server.Dispose();
    }

    private void Push()
    {
        _server.Server.PushFrames();
        _pushedFrameID += FrameIdsPerPush;
    }
}
