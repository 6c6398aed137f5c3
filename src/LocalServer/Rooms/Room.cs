using Hexbond.LocalServer.Accounts;
using Hexbond.Protocol.Link;
using Hexbond.Protocol.PbAshvale;
using Hexbond.Protocol.PbCommon;
using userInfo = Hexbond.Protocol.PbCommon.userInfo;

namespace Hexbond.LocalServer.Rooms;

/// <summary>A match, from the pairing of its players until nobody can need its frames any more.</summary>
internal sealed class Room
{
    /// <summary>More than the worst network cuts a match. Each return costs the server all frames so far.</summary>
    private const int MaxReturns = 30;

    private static readonly TimeSpan ProgressInterval = TimeSpan.FromMilliseconds(100);
    private static readonly TimeSpan MemoryOfAway = TimeSpan.FromMinutes(5);

    private readonly UserStore _store;
    private readonly ServerOptions _options;
    private readonly Seat[] _seats;
    private readonly Referee _referee;
    private readonly ulong _id;
    private readonly int _randomSeed;
    private Battle? _battle;

    /// <summary>Also when a player goes or comes: the other's client would give up a server that is silent.</summary>
    private bool _isProgressNew;

    private TimeSpan _lastProgress;
    private TimeSpan? _startAt;

    /// <summary>Who has won, and when that was decided.</summary>
    private (long Winner, TimeSpan Time) _end;

    public Room(ulong id, int randomSeed, Seat[] seats, UserStore store, ServerOptions options)
    {
        (_id, _randomSeed, _seats, _store, _options) = (id, randomSeed, seats, store, options);
        _referee = new(seats, options.Log);
        BattleInfo = new() { Players = { seats.Select(seat => seat.BattleUser) } };
        foreach (var seat in seats)
            seat.Link?.Push(RoomRoutes.OnJoinRoom, JoinedAt(frameId: 0));
    }

    /// <summary>The same for both players, and for every round.</summary>
    public BattleInfoResponse BattleInfo { get; }

    /// <summary>When the battle starts or its next frames are due; null when nothing is.</summary>
    public TimeSpan? NextPush => _battle is null ? _startAt : _battle.NextPush;

    public uint LatestFrame => _battle?.LatestFrame ?? 0;

    /// <summary>Whether this is still the user's match, and goes on.</summary>
    public bool CanReturn(long uid) =>
        !_referee.HasDecided && _seats.Any(seat => seat.Player.Uid == uid && seat.CanReturn);

    /// <summary>Whether the match has ended without the user, who has yet to learn how.</summary>
    public bool HasMissedEnd(long uid) =>
        _referee.HasDecided && _seats.Any(seat => seat.Player.Uid == uid && seat is { CanReturn: true, Link: null });

    /// <summary>
    /// Whether the user's client can have the frames that it lacks. It refuses too many at once. One that hasn't been
    /// yet is of another match, and the client asks again once it knows that.
    /// </summary>
    public bool CanCatchUp(long uid, int missingFrame) =>
        LatestFrame - (long)missingFrame <= onFrameMsgNotify.MaxLead
        && _seats.Single(seat => seat.Player.Uid == uid).ReturnCount < MaxReturns;

    public bool IsForgotten(TimeSpan now) => _seats.All(seat =>
        !seat.CanReturn || seat.Link is null && now - Later(seat.AwaySince, _end.Time) >= MemoryOfAway);

    public void Update(TimeSpan now)
    {
        FollowWaiting(now);
        foreach (var seat in _seats)
        {
            if (seat.IsOverdue(now))
                LetServerPlay(seat, now);
        }

        if (_isProgressNew && now - _lastProgress >= ProgressInterval)
            PushProgress(now);
        if (_battle is not null)
            _battle.Update(now);
        else
            StartWhenReady(now);
    }

    public void PushFrames() => _battle?.PushFrames();

    public void Load(PlayerLink link, float progress)
    {
        if (progress is not (>= 0 and <= Seat.Loaded))
            return;
        SeatOf(link).Progress = progress;
        _isProgressNew = true;
    }

    public void BeReady(PlayerLink link, TimeSpan now)
    {
        var seat = SeatOf(link);
        if (seat.IsReady)
            return;
        TakeOver(seat, now);
        seat.BeReady();
        _battle?.Enter(seat);
        FollowWaiting(now);
    }

    public void Play(PlayerLink link, Input input, TimeSpan now)
    {
        var seat = SeatOf(link);
        if (!seat.IsInBattle || seat.HasReported)
            return;
        TakeOver(seat, now);
        _battle!.Play(seat, input);
        if (input.SelectReady is { } choice)
            Select(seat, choice.Ready, now);
        if (input.FightInfo is { } score)
            _referee.EndFight(seat, score, LatestFrame);
        FollowWaiting(now);
        Decide(now);
    }

    /// <summary>The player has seen the result. The server plays on for him, should the other not be so far.</summary>
    public void Report(PlayerLink link, long winner, TimeSpan now)
    {
        var seat = SeatOf(link);
        if (seat.HasReported)
            return;
        seat.Report(winner);
        LetServerPlay(seat, now);
        FollowWaiting(now);
    }

    public void GoAway(PlayerLink link, TimeSpan now)
    {
        SeatOf(link).GoAway(now);
        _isProgressNew = true;
    }

    /// <summary>The player is back, and loads the battle anew.</summary>
    public void Return(PlayerLink link, int missingFrame, TimeSpan now)
    {
        var seat = SeatOf(link);
        TakeOver(seat, now);
        seat.Return(link, missingFrame, now);
        _isProgressNew = true;
        link.Push(RoomRoutes.OnJoinRoom, JoinedAt(missingFrame));
    }

    /// <summary>Tells the player how the match has ended that he has missed, and counts as left then.</summary>
    public void TellEnd(PlayerLink link)
    {
        SeatOf(link).Leave();
        _ = Task.Run(() => AnnounceAsync(_end.Winner, [link]));
    }

    /// <summary>The player will not come back.</summary>
    public void Leave(PlayerLink link, TimeSpan now)
    {
        var seat = SeatOf(link);
        seat.GoAway(now);
        seat.Leave();
        LetServerPlay(seat, now);
    }

    private static TimeSpan Later(TimeSpan one, TimeSpan other) => one > other ? one : other;

    /// <summary>The match as it was at this frame, for a client that goes on from there.</summary>
    private JoinRoomResponse JoinedAt(int frameId) => new()
    {
        Data = new()
        {
            RoomId = _id,
            RandomSeed = _randomSeed,
            RoomMaster = _seats[0].Player.Uid,
            Players = { _seats.Select(seat => PlayerAt(frameId, seat.Player)) },
        },
    };

    private userInfo PlayerAt(int frameId, userInfo player) => new()
    {
        Uid = player.Uid,
        SeatId = player.SeatId,
        IsAutoSkill = _battle?.AutoSkillBefore(frameId, player.Uid) ?? player.IsAutoSkill,
    };

    private Seat SeatOf(PlayerLink link) => _seats.Single(seat => seat.Player.Uid == link.Uid);

    /// <summary>
    /// The server never keeps a player waiting. And what the other client has chosen too early, while the match still
    /// showed a score, is chosen again, or that player would wait for ever.
    /// </summary>
    private void Select(Seat seat, bool isReady, TimeSpan now)
    {
        var other = _referee.OpponentOf(seat);
        if (other.IsPlayedByServer || isReady && other.HasSelected)
            _battle!.Select(other, isReady);
        _referee.Select(seat, isReady, LatestFrame, now);
    }

    private void LetServerPlay(Seat seat, TimeSpan now)
    {
        seat.LetServerPlay();
        if (_battle is null)
            return;
        _battle.Select(seat, isReady: true);
        Select(seat, isReady: true, now);
        Decide(now);
    }

    /// <summary>The player is back, or his game has shown that it runs again.</summary>
    private void TakeOver(Seat seat, TimeSpan now)
    {
        if (!seat.IsPlayedByServer)
            return;
        seat.TakeOver();
        if (!seat.HasSelected)
            return;
        _battle!.Select(seat, isReady: false);
        _referee.Select(seat, isReady: false, LatestFrame, now);
    }

    /// <summary>
    /// Before the battle whoever has loaded waits until it begins, or a player who loads and goes, again and again, would
    /// hold him up for ever.
    /// </summary>
    private void FollowWaiting(TimeSpan now)
    {
        foreach (var seat in _seats)
            seat.Await(_battle is null ? _referee.OpponentOf(seat).IsReady : _referee.IsAwaited(seat), now);
    }

    private void Decide(TimeSpan now)
    {
        if (!_referee.TryDecide(out var winner))
            return;
        _end = (winner, now);
        if (_seats.Any(seat => seat.Player.Uid == winner))
            _store.Update(winner, user => user with { Cup = user.Cup + 1 });
        PlayerLink[] links = [.. _seats.Select(seat => seat.Link).OfType<PlayerLink>()];
        _ = Task.Run(() => AnnounceAsync(winner, links));
    }

    /// <summary>Whoever is told of a cup has it on the disk.</summary>
    private async Task AnnounceAsync(long winner, PlayerLink[] links)
    {
        if (!await _store.SaveAsync())
            return;
        foreach (var link in links)
            link.Push(RoomRoutes.OnGameResult, new onGameResultNotify { Winner = winner });
    }

    private void StartWhenReady(TimeSpan now)
    {
        if (!_seats.All(seat => seat.IsReady || seat.IsPlayedByServer))
            _startAt = null;
        else if ((_startAt ??= now + _options.StartDelay) <= now)
        {
            _battle = new(_seats, _referee, _options, now);
            foreach (var seat in _seats.Where(seat => seat.IsReady))
                _battle.Enter(seat);
        }
    }

    private void PushProgress(TimeSpan now)
    {
        (_isProgressNew, _lastProgress) = (false, now);
        var push = new onProgressNotify
        {
            Uids = { _seats.Select(seat => seat.Player.Uid) },
            Progress = { _seats.Select(seat => seat.Progress) },
        };
        foreach (var seat in _seats.Where(seat => !seat.IsInBattle))
            seat.Link?.Push(RoomRoutes.OnProgress, push);
    }
}
