using Hexbond.LocalServer.Accounts;
using Hexbond.Protocol.Link;
using Hexbond.Protocol.PbAshvale;
using Hexbond.Protocol.PbCommon;
using userInfo = Hexbond.Protocol.PbCommon.userInfo;

namespace Hexbond.LocalServer.Rooms;

/// <summary>A match, from the pairing of its players until nobody can need its frames any more.</summary>
internal sealed class Room
{
    private static readonly TimeSpan ProgressInterval = TimeSpan.FromMilliseconds(100);
    private static readonly TimeSpan MemoryOfAway = TimeSpan.FromMinutes(5);

    private readonly UserStore _store;
    private readonly ServerOptions _options;
    private readonly Seat[] _seats;
    private readonly ulong _id;
    private readonly int _randomSeed;
    private Battle? _battle;
    private bool _isProgressNew;
    private TimeSpan _lastProgress;
    private TimeSpan? _startAt;

    public Room(ulong id, int randomSeed, Seat[] seats, UserStore store, ServerOptions options)
    {
        (_id, _randomSeed, _seats, _store, _options) = (id, randomSeed, seats, store, options);
        BattleInfo = new() { Players = { seats.Select(seat => seat.BattleUser) } };
        foreach (var seat in seats)
            seat.Link?.Push(RoomRoutes.OnJoinRoom, JoinedAt(frameId: 0));
    }

    /// <summary>The same for both players, and for every round.</summary>
    public BattleInfoResponse BattleInfo { get; }

    /// <summary>When the battle starts or its next frames are due; null when nothing is.</summary>
    public TimeSpan? NextPush => _battle is null ? _startAt : _battle.NextPush;

    public uint LatestFrame => _battle?.LatestFrame ?? 0;

    /// <summary>Whether this is still the user's match.</summary>
    public bool CanReturn(long uid) => _seats.Any(seat => seat.Player.Uid == uid && seat.CanReturn);

    public bool IsForgotten(TimeSpan now) =>
        _seats.All(seat => !seat.CanReturn || seat.Link is null && now - seat.AwaySince >= MemoryOfAway);

    public void Update(TimeSpan now)
    {
        foreach (var seat in _seats)
        {
            if (seat.IsOverdue(now))
                LetServerPlay(seat);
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
        seat.BeReady();
        _battle?.Enter(seat);
        if (OpponentOf(seat) is { HasSelected: true } or { Result: not null })
            seat.Await(now);
    }

    public void Play(PlayerLink link, Input input, TimeSpan now)
    {
        var seat = SeatOf(link);
        if (!seat.IsInBattle)
            return;
        _battle!.Play(seat, input);
        if (seat.IsPlayedByServer)
            seat.TakeOver();
        if (input.SelectReady is not null || input.FightInfo is not null)
            FollowSelection(seat, input.SelectReady?.Ready ?? false, now);
    }

    public void Report(PlayerLink link, long winner, TimeSpan now)
    {
        var seat = SeatOf(link);
        seat.Report(winner);
        OpponentOf(seat).Await(now);
        _battle?.EndIfReported();
    }

    public void GoAway(PlayerLink link, TimeSpan now) => SeatOf(link).GoAway(now);

    /// <summary>The player is back, and loads the battle anew.</summary>
    public void Return(PlayerLink link, int missingFrame, TimeSpan now)
    {
        SeatOf(link).Return(link, missingFrame, now);
        link.Push(RoomRoutes.OnJoinRoom, JoinedAt(missingFrame));
    }

    /// <summary>The player will not come back.</summary>
    public void Leave(PlayerLink link, TimeSpan now)
    {
        var seat = SeatOf(link);
        seat.GoAway(now);
        seat.Leave();
        LetServerPlay(seat);
    }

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

    private Seat OpponentOf(Seat seat) => _seats.Single(other => other != seat);

    /// <summary>
    /// Keeps track of who waits for whom. The server doesn't simulate, so it may take a ready input for open that the
    /// clients have dropped; the end of the fight puts that right.
    /// </summary>
    private void FollowSelection(Seat seat, bool hasSelected, TimeSpan now)
    {
        var other = OpponentOf(seat);
        seat.TakeOver();
        seat.HasSelected = hasSelected && !other.HasSelected && !other.IsPlayedByServer;
        other.HasSelected &= !hasSelected;
        if (seat.HasSelected)
            other.Await(now);
        else
            other.StopAwaiting();
        if (other.HasSelected || other.Result is not null)
            seat.Await(now);
    }

    private void LetServerPlay(Seat seat)
    {
        seat.LetServerPlay();
        OpponentOf(seat).HasSelected = false;
        _battle?.StandIn(seat);
        _battle?.EndIfReported();
    }

    private void StartWhenReady(TimeSpan now)
    {
        if (!_seats.All(seat => seat.IsReady || seat.IsPlayedByServer))
            _startAt = null;
        else if ((_startAt ??= now + _options.StartDelay) <= now)
        {
            _battle = new(_seats, _store, _options, now);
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
