using Hexbond.Driver;
using Hexbond.Rounds;
using Hexbond.Simulation.Battle.Match;

namespace Hexbond.Game.Tests.RandomPlay;

/// <summary>
/// Two random players and their server. For a long run, start this class alone with HEXBOND_RANDOM_MATCHES and
/// HEXBOND_RANDOM_SEED set; with an even seed the second player has yet to find his way through the tutorial.
/// HEXBOND_RANDOM_NONSENSE=1 adds a server that misleads both now and then.
/// The first player's client runs from the first match to the last, so that no new start hides a slow leak.
/// </summary>
public sealed class RandomPlayTests(ITestOutputHelper output)
{
    private const double PushInterval = 0.1;

    /// <summary>Seconds of the server's time in which some match must end.</summary>
    private const double LongestMatch = 7200;

    /// <summary>The heap is the whole process's, so only a run that is long, and therefore alone, weighs it.</summary>
    private const int MatchesToWeighHeap = 20;

    private const int RoomsKept = 5;

    /// <summary>About a match. With less, each player would get a bot while the other still plays one.</summary>
    private static readonly TimeSpan BotDelay = TimeSpan.FromSeconds(240);

    private static readonly TimeSpan LongestFrame = TimeSpan.FromMinutes(3);

    private readonly int _matches = Setting("MATCHES", 2);
    private readonly int _seed = Setting("SEED", 1);
    private readonly bool _hasNonsense = Setting("NONSENSE", 0) != 0;
    private readonly OrderedDictionary<int, Dictionary<int, (int, RandomSeat)>> _checksumsOfRooms = [];
    private readonly HashSet<int> _endedRooms = [];
    private readonly HashSet<int> _misledRooms = [];
    private readonly List<long> _heap = [];
    private int _frames;
    private int _comparisons;

    [Fact]
    public async Task NothingThatAPlayerDoesBreaksTheGame()
    {
        var run = Task.Factory.StartNew(Play, TaskCreationOptions.LongRunning);
        for (var seen = -1; !run.IsCompleted;)
        {
            Assert.True(seen != (seen = Volatile.Read(ref _frames)), $"Frame {seen} does not end.");
            await Task.WhenAny(run, Task.Delay(LongestFrame, TestContext.Current.CancellationToken));
        }

        await run;

        if (_matches < MatchesToWeighHeap)
            return;
        // Peaks, since the heap dips whenever a crash brings a new client. The tutorial swells the first quarter.
        var (quarter, half) = (_heap.Count / 4, _heap.Count / 2);
        var (early, late) = (_heap[quarter..half].Max(), _heap[half..].Max());
        Assert.True(late <= early * 1.1, $"The heap has grown from {early >> 10} to {late >> 10} KB.");
    }

    private static int Setting(string name, int usual) =>
        int.TryParse(Environment.GetEnvironmentVariable($"HEXBOND_RANDOM_{name}"), out var value) ? value : usual;

    private void Play()
    {
        using TestServer server = new(seed: _seed, hasTimer: false, botDelay: BotDelay);
        using RandomSeat first = new(server, "first", 2 * _seed, isNewcomer: false) { MayBeMisled = _hasNonsense };
        using RandomSeat second = new(server, "second", 2 * _seed + 1, isNewcomer: _seed % 2 == 0)
        {
            MayCrash = true,
            MayBeMisled = _hasNonsense,
        };
        RandomSeat[] seats = [first, second];
        try
        {
            for (double time = 0, limit = LongestMatch; !IsEnough(); time += PushInterval)
            {
                Assert.True(time < limit, "No match ends.");
                var ended = _endedRooms.Count;
                server.Skip(TimeSpan.FromSeconds(PushInterval));
                server.Server.PushFrames();
                foreach (var seat in seats)
                    seat.PlayUntil(time, () => Compare(seat));
                while (server.Log.TryDequeue(out var line))
                    Assert.True(_hasNonsense || line.EndsWith(" has come.") || line.EndsWith(" has gone."), line);
                if (_endedRooms.Count == ended)
                    continue;
                limit = time + LongestMatch;
                _heap.Add(GC.GetTotalMemory(forceFullCollection: _matches >= MatchesToWeighHeap));
                output.WriteLine(
                    $"Seed {_seed}: {_endedRooms.Count} matches in {time:0} s, {_frames} frames, {_comparisons} "
                    + $"comparisons, {seats.Sum(seat => seat.Cuts)} cuts, {seats.Sum(seat => seat.Crashes)} crashes, "
                    + $"{seats.Sum(seat => seat.Deceptions)} deceptions, {first.Leaks.Comparisons} leak checks, "
                    + $"heap {_heap[^1] >> 10} KB");
            }
        }
        catch
        {
            foreach (var seat in seats)
                output.WriteLine($"\n{string.Join('\n', seat.History)}");
            throw;
        }

        // No run passes because a check never had its turn.
        bool IsEnough() => _endedRooms.Count >= _matches && _comparisons > 0 && first.Leaks.Comparisons > 0;
    }

    /// <summary>Whoever is at a frame of a match has what the first client had there, itself included.</summary>
    private void Compare(RandomSeat seat)
    {
        _frames++;
        if (seat.Match is not { } match)
            return;
        var room = seat.Player.GameEntry.NetSvc;
        if (match.Phase == MatchPhase.MatchResult)
            _endedRooms.Add(room.RandomSeed);
        if (seat.IsMisled)
            _misledRooms.Add(room.RandomSeed);
        if (_misledRooms.Contains(room.RandomSeed))
            return;
        var heroes = match.LineUps.PlayerDatas.OrderBy(side => side.Key).SelectMany(side => side.Value);
        var checksum = heroes.Aggregate(
            BattleChecksum.Of(match), (sum, member) => BattleChecksum.Mix(sum, member.HeroModel.Id));
        var known = ChecksumsOf(room.RandomSeed);
        if (!known.TryAdd(room.Feed.FrameID, (checksum, seat)))
        {
            var (expected, witness) = known[room.Feed.FrameID];
            _comparisons += witness == seat ? 0 : 1;
            Assert.True(expected == checksum, $"Two clients differ at frame {room.Feed.FrameID}.");
        }
    }

    /// <summary>Only the latest rooms are kept, or the test itself would make the heap grow.</summary>
    private Dictionary<int, (int, RandomSeat)> ChecksumsOf(int room)
    {
        if (_checksumsOfRooms.TryAdd(room, []) && _checksumsOfRooms.Count > RoomsKept)
            _checksumsOfRooms.RemoveAt(0);
        return _checksumsOfRooms[room];
    }
}
