using System.Diagnostics.CodeAnalysis;
using Hexbond.Driver;
using Hexbond.Game.App.Windows;
using Hexbond.Game.Screens.Frontend.Loading;
using Hexbond.Game.Screens.Frontend.Login;
using Hexbond.Game.Screens.Frontend.Menu;
using Hexbond.Simulation.Battle.Match;

namespace Hexbond.Game.Tests.RandomPlay;

/// <summary>
/// One random player's machine. Its link is cut, its program stalls or crashes, and its server may mislead it, mostly
/// just after a change of screens, where the faults are. It fails when its client logs, gets stuck or grows.
/// </summary>
internal sealed class RandomSeat : IDisposable
{
    /// <summary>Seconds. A selection and the server's patience after it fit in twice.</summary>
    private const double LongestStay = 450;

    /// <summary>Seconds on one screen, after which the player no longer trusts to luck alone.</summary>
    private const double Patience = 100;

    /// <summary>Seconds in the menu, after which the last screen's fades and toasts are gone.</summary>
    private const double Rest = 3;

    private const int HistoryLength = 15;

    private readonly DirectoryInfo _profile = Directory.CreateTempSubdirectory("hexbond-");
    private readonly TestServer _server;
    private readonly string _device;
    private readonly Random _random;
    private readonly UnreliableServer _way;
    private double _time;
    private double _screenSince;
    private double _mishapAt = double.PositiveInfinity;
    private double _recoveryAt = double.PositiveInfinity;
    private string _screen = "";
    private bool _isLeakCheckDue;

    public RandomSeat(TestServer server, string device, int seed, bool isNewcomer)
    {
        (_server, _device, _random, _way) = (server, device, new(seed), new(server.Settings));
        if (!isNewcomer)
            new OnlinePlayer(server, device).Dispose();
        Start();
    }

    /// <summary>A new client begins without the old one's leaks.</summary>
    public bool MayCrash { get; init; }

    /// <summary>Whether the server answers now and then with nonsense, or not at all.</summary>
    public bool MayBeMisled { get; init; }

    public bool IsMisled => !_way.IsHonest;

    public RandomPlayer Player { get; private set; }

    public LeakCheck Leaks { get; private set; }

    /// <summary>The latest screens and mishaps, for whoever looks for the cause of a failure.</summary>
    public Queue<string> History { get; } = [];

    public int Cuts { get; private set; }

    public int Crashes { get; private set; }

    public int Deceptions { get; private set; }

    /// <summary>The online match that the server's frames drive; null before it has begun.</summary>
    public FightSystem? Match => Player.GameEntry.NetSvc.Feed.IsTickFight
        && Player.GameEntry.Game.Flow is FightSystem { Phase: not MatchPhase.None } match ? match : null;

    /// <summary>Plays frames up to this time of the server's.</summary>
    public void PlayUntil(double time, Action played)
    {
        if (_time < time && !_way.IsSilent)
            Player.WaitForPushes();
        while (_time < time)
        {
            var seconds = Player.PlayFrame(
                isHandOff: _isLeakCheckDue && IsInMenu(), isStuck: _time - _screenSince > Patience);
            _time += seconds;
            Player.LinkClock.Advance(TimeSpan.FromSeconds(seconds));
            if (MayBeMisled)
                Player.Log.RemoveAll(RefusesNonsense);
            Assert.True(Player.Log.Count == 0, string.Join('\n', Player.Log));
            played();
            FollowScreen();
            LookForLeaks();
            if (_time >= _recoveryAt)
                Recover();
            if (_time >= _mishapAt && !IsMisled)
                Suffer();
        }
    }

    public void Dispose()
    {
        Player.Dispose();
        _way.Dispose();
        _profile.Delete(recursive: true);
    }

    [MemberNotNull(nameof(Player), nameof(Leaks))]
    private void Start()
    {
        // An engine remembers the context that it finds, and so would keep every crashed client before it alive.
        SynchronizationContext.SetSynchronizationContext(null);
        Player = new(_way, _device, _profile.FullName, _random.Next());
        (Leaks, _isLeakCheckDue) = (new(Player), false);
    }

    /// <summary>A client may say so in a sentence, or log the exception that says it.</summary>
    private static bool RefusesNonsense(string entry) =>
        !entry.Contains('\n')
        || new[] { "JsonException", "InvalidDataException", "InvalidProtocolBufferException" }.Any(entry.Contains);

    private bool IsInMenu() => Player.GameEntry.UI is { WindowCount: 1 } ui && ui.FindWindow<MainMenuWindow>() is { };

    /// <summary>Pop-ups that the player opens and closes are no way on, so they don't count.</summary>
    private void FollowScreen()
    {
        var (entry, ui) = (Player.GameEntry, Player.GameEntry.UI);
        object?[] parts =
        [
            ui.FindWindow<LoginWindow>()?.GetType().Name, ui.FindWindow<MainMenuWindow>()?.GetType().Name,
            ui.FindWindow<LoadingWindow>()?.GetType().Name, ui.FindWindow<AlertDialogWindow>()?.GetType().Name,
            entry.Game.Flow?.Phase, entry.Game.Flow?.FightInfo.FightCount, $"guide step {entry.Role.GuideStep}",
        ];
        var screen = string.Join(' ', parts.OfType<object>());
        if (screen == _screen)
        {
            Assert.True(_time - _screenSince < LongestStay, $"No press leads on from {screen}.");
            return;
        }

        (_screen, _screenSince) = (screen, _time);
        Note(screen);
        Leaks.Watch();
        if (double.IsInfinity(_mishapAt) && _random.Next(Match is null ? 12 : 20) == 0)
            _mishapAt = _time + Math.Pow(_random.NextDouble(), 3) * 15;
    }

    private void Note(string what)
    {
        History.Enqueue($"{_time:0.0} {what}");
        if (History.Count > HistoryLength)
            History.Dequeue();
    }

    private void LookForLeaks()
    {
        _isLeakCheckDue |= Match is not null;
        if (!_isLeakCheckDue || _time - _screenSince < Rest || !IsInMenu() || Player.Sees("UIAlertTips"))
            return; // a silent server brings toasts at any time
        _isLeakCheckDue = false;
        Leaks.Check();
    }

    private void Suffer()
    {
        _mishapAt = double.PositiveInfinity;
        if (MayBeMisled && _random.Next(2) == 0)
        {
            BeMisled();
            return;
        }

        var (kind, away) = (_random.Next(MayCrash ? 6 : 4), Math.Pow(_random.NextDouble(), 4) * 150);
        if (kind < 2)
            Cut();
        else if (kind > 3)
            Crash();
        Note($"{(kind < 2 ? "cut" : kind > 3 ? "crash" : "stall")}, and {away:0.0} s away");
        _time += away;
        _screenSince += away;
    }

    private void BeMisled()
    {
        Deceptions++;
        _recoveryAt = _time + _random.Next(1, 25);
        var seed = _random.Next();
        if (seed % 4 > 0)
            _way.Mislead(seed);
        else
            _way.FallSilent();
        Player.ExpectsRoomAnswers = Player.ExpectsWebAnswers = !_way.IsSilent;
        Note(_way.IsSilent ? "silence" : "nonsense");
    }

    private void Recover()
    {
        _recoveryAt = double.PositiveInfinity;
        _way.Recover();
        Player.ExpectsRoomAnswers = Player.ExpectsWebAnswers = true;
        Note("truth");
    }

    private void Cut()
    {
        Cuts++;
        _server.Server.Kick(Player.GameEntry.Role.GetUserID());
        Player.WaitForPushes();
    }

    /// <summary>The new client has only what was on the disk.</summary>
    private void Crash()
    {
        _server.Server.Kick(Player.GameEntry.Role.GetUserID());
        Crashes++;
        Player.Crash();
        Start();
    }
}
