using Hexbond.LocalServer.Accounts;
using Hexbond.Protocol.PbCommon;
using BattleUser = Hexbond.Protocol.PbAshvale.userInfo;

namespace Hexbond.LocalServer.Rooms;

/// <summary>
/// One side of a match. It stays when its player's link ends. Without a link from the start it is a bot's.
/// </summary>
internal sealed class Seat(long seatId, User user, PlayerLink? link)
{
    public const float Loaded = 100;

    /// <summary>What both clients learn of the player when the match begins.</summary>
    public userInfo Player { get; } = new() { Uid = user.Uid, SeatId = seatId, IsAutoSkill = user.AutoSkill };

    /// <summary>What the player brings into the battle.</summary>
    public BattleUser BattleUser { get; } = new() { Uid = user.Uid, HerosID = { user.HeroIds }, Buff = user.Buff > 0 };

    /// <summary>An odd seat plays side 1, an even one side 2.</summary>
    public int Faction { get; } = seatId % 2 == 0 ? 2 : 1;

    public PlayerLink? Link { get; private set; } = link;

    /// <summary>Whether this is still the player's match, link or not.</summary>
    public bool CanReturn { get; private set; } = link is not null;

    /// <summary>The server plays for a bot, and for a player who is away for long or for good.</summary>
    public bool IsPlayedByServer { get; private set; } = link is null;

    public TimeSpan AwaySince { get; private set; }

    public float Progress { get; set; } = link is null ? Loaded : 0;

    public bool IsReady { get; set; } = link is null;

    /// <summary>The client runs the battle, and gets every frame.</summary>
    public bool IsInBattle { get; set; }

    /// <summary>The first frame that the client lacks when it enters the battle.</summary>
    public int MissingFrame { get; private set; }

    /// <summary>How often the player has done something.</summary>
    public int InputCount { get; set; }

    /// <summary>The winner that the player's client has told.</summary>
    public long? Result { get; private set; }

    public void GoAway(TimeSpan now) => (Link, AwaySince, IsInBattle, IsReady) = (null, now, false, false);

    public void Return(PlayerLink link, int missingFrame) =>
        (Link, MissingFrame, IsPlayedByServer, IsReady, Progress) = (link, missingFrame, false, false, 0);

    public void LetServerPlay() => (IsPlayedByServer, IsReady, Progress) = (true, true, Loaded);

    public void Report(long winner) => (Result, CanReturn) = (Result ?? winner, false);

    public void Leave() => CanReturn = false;
}
