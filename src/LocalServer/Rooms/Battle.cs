using Google.Protobuf;
using Hexbond.Protocol.Link;
using Hexbond.Protocol.PbAshvale;
using Hexbond.Protocol.PbCommon;

namespace Hexbond.LocalServer.Rooms;

/// <summary>Sends both clients the same inputs in the same numbered frames.</summary>
internal sealed class Battle(Seat[] seats, Referee referee, ServerOptions options, TimeSpan begin)
{
    /// <summary>A server that was held up for longer goes on from now, and doesn't hurry after its frames.</summary>
    private static readonly TimeSpan MaxLag = TimeSpan.FromSeconds(1);

    /// <summary>Far more than anybody does in the longest match.</summary>
    private const int MaxInputs = 20_000;

    private readonly FrameLog _frames = new();
    private TimeSpan _lastPush = begin;

    /// <summary>When the next frames are due; null when none will come by themselves.</summary>
    public TimeSpan? NextPush => IsOver ? null : _lastPush + options.FrameInterval;

    public uint LatestFrame => _frames.Latest;

    /// <summary>Whoever has yet to see the end gets frames, though it has been decided.</summary>
    private bool IsOver => referee.HasDecided && !seats.Any(seat => seat.IsInBattle && !seat.HasReported);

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
        if (IsOver)
            return;
        if (seats.Any(seat => seat.Player.Uid == options.Faults?.FailingMatch))
            throw new InvalidOperationException("A test wants it so.");
        foreach (var seat in seats)
            KeepAutoSkill(seat);
        var push = _frames.Advance();
        foreach (var seat in seats)
        {
            if (seat.IsInBattle)
                seat.Link!.Push(RoomRoutes.OnFrameMsg, push);
        }
    }

    /// <exception cref="InvalidDataException">No honest client plays like this.</exception>
    public void Play(Seat seat, Input input)
    {
        if (!IsWhole(input) || ++seat.InputCount > MaxInputs)
            throw new InvalidDataException("Its inputs make no sense.");
        seat.WantsAutoSkill = input.AutoSkill?.AutoSkill_ ?? seat.WantsAutoSkill;
        Stamp(seat, input);
    }

    /// <summary>Chooses for a player.</summary>
    public void Select(Seat seat, bool isReady) =>
        Stamp(seat, new() { Sid = (int)SendMessageEnum.SelectReady, SelectReady = new() { Ready = isReady } });

    /// <summary>Whether it holds what it names and nothing else. The other client and the server rely on that.</summary>
    private static bool IsWhole(Input input)
    {
        IMessage?[] parts = [input.SwitchPos, input.SelectReady, input.ReleaseSkill, input.AutoSkill, input.FightInfo];
        return parts.Count(part => part is not null) == 1 && parts.ElementAtOrDefault(input.Sid - 1) is not null;
    }

    /// <summary>An abandoned side's skills are automatic, until its player is back and has them as before.</summary>
    private void KeepAutoSkill(Seat seat)
    {
        var isOn = seat.IsAbandoned || seat.WantsAutoSkill;
        if (isOn != seat.HasAutoSkill)
            Stamp(seat, new() { Sid = (int)SendMessageEnum.AutoSkill, AutoSkill = new() { AutoSkill_ = isOn } });
    }

    private void Stamp(Seat seat, Input input)
    {
        (input.Uid, input.Faction) = (seat.Player.Uid, seat.Faction);
        seat.HasAutoSkill = input.AutoSkill?.AutoSkill_ ?? seat.HasAutoSkill;
        _frames.Add(input);
    }
}
