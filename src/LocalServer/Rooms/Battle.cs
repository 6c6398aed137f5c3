using Hexbond.LocalServer.Accounts;
using Hexbond.Protocol.Link;
using Hexbond.Protocol.PbAshvale;
using Hexbond.Protocol.PbCommon;

namespace Hexbond.LocalServer.Rooms;

/// <summary>Sends both clients the same inputs in the same numbered frames, until both have told who won.</summary>
internal sealed class Battle(Seat[] seats, UserStore store, ServerOptions options, TimeSpan begin)
{
    /// <summary>A server that was held up for longer goes on from now, and doesn't hurry after its frames.</summary>
    private static readonly TimeSpan MaxLag = TimeSpan.FromSeconds(1);

    /// <summary>Far more than anybody does in the longest match.</summary>
    private const int MaxInputs = 20_000;

    private readonly FrameLog _frames = new();
    private TimeSpan _lastPush = begin;
    private bool _isOver;

    /// <summary>When the next frames are due; null when none will come by themselves.</summary>
    public TimeSpan? NextPush => _isOver ? null : _lastPush + options.FrameInterval;

    public uint LatestFrame => _frames.Latest;

    /// <inheritdoc cref="FrameLog.AutoSkillBefore"/>
    public bool? AutoSkillBefore(int frameId, long uid) => _frames.AutoSkillBefore(frameId, uid);

    /// <summary>Starts the battle on the seat's client, with everything that it has missed.</summary>
    public void Enter(Seat seat)
    {
        seat.Link!.Push(RoomRoutes.OnStartGame, new onStartGameNotify());
        var missed = _frames.Since(seat.MissingFrame);
        if (missed.Frames.Count > 0)
            seat.Link.Push(RoomRoutes.OnFrameMsg, missed);
        seat.IsInBattle = true;
    }

    public void Update(TimeSpan now)
    {
        if (options.FrameInterval is not { } interval)
            return;
        if (now - _lastPush > MaxLag)
            _lastPush = now - interval;
        for (; now - _lastPush >= interval; _lastPush += interval)
            PushFrames();
    }

    public void PushFrames()
    {
        if (_isOver)
            return;
        foreach (var seat in seats)
            KeepAutoSkill(seat);
        var push = _frames.Advance();
        foreach (var seat in seats)
        {
            if (!seat.IsInBattle)
                continue;
            seat.Link!.Push(RoomRoutes.OnFrameMsg, push);
            if (options.Faults?.Cut is var (uid, frame) && uid == seat.Player.Uid && frame <= push.Frames[^1].FrameID)
            {
                options.Faults.Cut = null;
                seat.Link.Dispose();
            }
        }
    }

    /// <exception cref="InvalidDataException">No honest client plays like this.</exception>
    public void Play(Seat seat, Input input)
    {
        if (!IsWhole(input) || ++seat.InputCount > MaxInputs)
            throw new InvalidDataException("Its inputs make no sense.");
        seat.WantsAutoSkill = input.AutoSkill?.AutoSkill_ ?? seat.WantsAutoSkill;
        Add(seat, input);
    }

    /// <summary>Chooses for a player who is away what the other may be waiting for.</summary>
    public void StandIn(Seat seat) => Add(seat, Ready(true));

    /// <summary>Ends the battle when every player has told the winner. Where the server plays, it agrees.</summary>
    public void EndIfReported()
    {
        long[] results = [.. seats.Select(seat => seat.Result).OfType<long>().Distinct()];
        if (_isOver || results.Length == 0 || seats.Any(seat => seat.Result is null && !seat.IsPlayedByServer))
            return;
        _isOver = true;
        var winner = results.Length == 1 ? results[0] : 0;
        if (results.Length > 1)
            options.Log($"Two clients have diverged: they tell of the winners {string.Join(" and ", results)}.");
        else if (seats.Any(seat => seat.Player.Uid == winner))
            store.Update(winner, user => user with { Cup = user.Cup + 1 });
        foreach (var seat in seats)
            seat.Link?.Push(RoomRoutes.OnGameResult, new onGameResultNotify { Winner = winner });
    }

    private static Input Ready(bool isReady) =>
        new() { Sid = (int)SendMessageEnum.SelectReady, SelectReady = new() { Ready = isReady } };

    /// <summary>Whether it holds what it names. The other client relies on that.</summary>
    private static bool IsWhole(Input input) => (SendMessageEnum)input.Sid switch
    {
        SendMessageEnum.Switch => input.SwitchPos is not null,
        SendMessageEnum.SelectReady => input.SelectReady is not null,
        SendMessageEnum.ReleaseSkill => input.ReleaseSkill is not null,
        SendMessageEnum.AutoSkill => input.AutoSkill is not null,
        SendMessageEnum.FightInfo => input.FightInfo is not null,
        _ => false,
    };

    /// <summary>An abandoned side's skills are automatic, until its player is back and has them as before.</summary>
    private void KeepAutoSkill(Seat seat)
    {
        var isOn = seat.IsAbandoned || seat.WantsAutoSkill;
        if (isOn != seat.HasAutoSkill)
            Stamp(seat, new() { Sid = (int)SendMessageEnum.AutoSkill, AutoSkill = new() { AutoSkill_ = isOn } });
    }

    private void Add(Seat seat, Input input)
    {
        if (_isOver)
            return;
        Stamp(seat, input);
        if (input.SelectReady is not { } choice)
            return;
        foreach (var other in seats.Where(other => other != seat && other.IsPlayedByServer))
            Stamp(other, Ready(choice.Ready)); // the server never keeps a player waiting
    }

    private void Stamp(Seat seat, Input input)
    {
        (input.Uid, input.Faction) = (seat.Player.Uid, seat.Faction);
        seat.HasAutoSkill = input.AutoSkill?.AutoSkill_ ?? seat.HasAutoSkill;
        _frames.Add(input);
    }
}
