using Hexbond.Protocol.PbAshvale;

namespace Hexbond.LocalServer.Rooms;

/// <summary>
/// Knows who waits for whom, and who has won. The server doesn't simulate, so it has that from the clients, one of which
/// may lie.
/// </summary>
internal sealed class Referee(Seat[] seats, Action<string> log)
{
    private const int MaxFights = 3;
    private const int WinsNeeded = 2;

    private int _fightsBegun;

    /// <summary>The match has its winner, or none. Whoever is still in it may play it to its end.</summary>
    public bool HasDecided { get; private set; }

    public Seat OpponentOf(Seat seat) => seats.Single(other => other != seat);

    /// <summary>The player is ready for the next fight, or no longer. With both ready it begins.</summary>
    public void Select(Seat seat, bool isReady, TimeSpan now)
    {
        seat.HasSelected = isReady;
        if (!seats.All(side => side.HasSelected || side.IsPlayedByServer))
            return;
        _fightsBegun++;
        foreach (var side in seats)
            side.BeginFight(_fightsBegun <= MaxFights ? now : null);
    }

    /// <summary>The player's client has sent its score after a fight.</summary>
    public void EndFight(Seat seat, FightInfo score)
    {
        seat.EndFight();
        var (own, other, fights) = (score.SelfVictoryCount, score.OtherVictoryCount, score.FightCount - 1);
        var isPossible = own is >= 0 and <= WinsNeeded && other is >= 0 and <= WinsNeeded
            && fights >= own + other && fights <= Math.Min(_fightsBegun, MaxFights);
        if (isPossible && (Math.Max(own, other) == WinsNeeded || fights == MaxFights))
            seat.ScoredWinner = own == other ? 0 : (own > other ? seat : OpponentOf(seat)).Player.Uid;
    }

    /// <summary>Whether the other player waits for this one: to get ready, or to tell how the match has ended.</summary>
    public bool IsAwaited(Seat seat)
    {
        var other = OpponentOf(seat);
        return other is { HasSelected: true, IsPlayedByServer: false }
            || seat is { Winner: null, HasSelected: false } && IsScored(other.Winner);
    }

    /// <summary>
    /// Decides when both have told the winner, or when one has and the server plays for the other. A winner whom only one
    /// tells must fit a score.
    /// </summary>
    /// <param name="winner">0 for none.</param>
    /// <returns>True once in a match.</returns>
    public bool TryDecide(out long winner)
    {
        winner = 0;
        if (HasDecided || seats.Any(seat => seat is { Winner: null, IsPlayedByServer: false }))
            return false;
        long?[] told = [.. seats.Select(seat => seat.Winner).Distinct()];
        long?[] scored = [.. told.Where(IsScored)];
        if (told.Contains(null) && scored.Length == 0)
            return false;
        if (told is [{ }, { }])
            log($"Two clients have diverged: they tell of the winners {string.Join(" and ", told)}.");
        winner = (told.Length > 1 ? scored : told) is [{ } only] ? only : 0;
        return HasDecided = true;
    }

    private bool IsScored(long? winner) => winner is not null && seats.Any(seat => seat.ScoredWinner == winner);
}
