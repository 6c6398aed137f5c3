using System.Numerics;
using Hexbond.Driver;
using Hexbond.Engine.UI.Windows;
using Hexbond.Game.App.Windows;
using Hexbond.Game.Screens.Frontend.Login;
using Hexbond.Game.Screens.Frontend.Menu;
using Hexbond.Simulation.Battle.Match;

namespace Hexbond.Game.Tests.App;

public sealed class ResetTests : IDisposable
{
    private static readonly Dictionary<string, Action<TestClient>> States = new()
    {
        ["before the splash"] = _ => { },
        ["the login"] = client => client.WaitFor<LoginWindow>(),
        ["the menu"] = EnterMenu,
        ["under two dialogs"] = client =>
        {
            EnterMenu(client);
            client.GameEntry.Forget(AlertDialog.Show(client.GameEntry, "", "One", "OK"));
            client.GameEntry.Forget(AlertDialog.Show(client.GameEntry, "", "Two", "OK"));
            client.Wait(0.05);
        },
        ["early in a load"] = client => Load(client, () => true),
        ["late in a load"] = client => Load(client, () => client.GameEntry.Game.BaseWorld is not null),
        ["a selection"] = client =>
            Load(client, () => client.Sees("HeroSelectWindow") && !client.Sees("LoadingWindow")),
        ["the lesson, with the clock at 0"] = client =>
        {
            States!["a selection"](client);
            client.WaitUntil(() => client.Host.Clock.TimeScale == 0 || Tap(client), seconds: 10);
        },
        ["another reset"] = client =>
        {
            States!["a selection"](client);
            client.GameEntry.Forget(client.GameEntry.Base.ResetAll(inGame: true));
            client.Wait(0.7);
        },
    };

    private readonly TestServer _server = new();

    public static TheoryData<string> StateNames => [.. States.Keys];

    [Theory]
    [MemberData(nameof(StateNames))]
    public void AResetLeadsFromAnyStateToALoginThatWorks(string state)
    {
        using TestClient client = new(_server.Settings);
        States[state](client);
        ResetToTheLogin(client);
        EnterMenu(client);
        Assert.Empty(client.Log);
    }

    [Fact]
    public void AResetTakesTheMenuAwayBeforeItsButtonsCanStartAnything()
    {
        using TestClient client = new(_server.Settings);
        EnterMenu(client);
        client.GameEntry.Forget(client.GameEntry.Base.ResetAll(inGame: false));
        client.Wait(0.4);
        Assert.False(client.Sees("MainMenuWindow"));
        Assert.True(client.Sees("Logo"));
    }

    [Fact]
    public void AResetLeavesNothingOfAnOnlineRound()
    {
        using BotMatch client = new();
        client.Begin();
        client.Press("btnReady");
        client.WaitFor(MatchPhase.Round);
        client.Wait(3);
        client.IsServerSilent = true;
        ResetToTheLogin(client);
        Assert.Empty(client.Log);
    }

    public void Dispose() => _server.Dispose();

    private static void ResetToTheLogin(TestClient client)
    {
        var reset = client.GameEntry.Base.ResetAll(inGame: true);
        client.WaitUntil(() =>
        {
            // Between the windows the game's name is seen.
            var isCovered = client.Host.Scenes.FindAll<Window>().Any(one => one is not WindowContainer);
            Assert.True(isCovered || client.Sees("Logo") || client.Host.Clock.UnscaledTime == 0);
            return reset.IsCompletedSuccessfully;
        });
        client.Wait(4); // long enough for a load that was not stopped to open its window

        var windows =
            client.Host.Scenes.FindAll<Window>(includeInactive: true).Where(one => one is not WindowContainer);
        Assert.IsType<LoginWindow>(Assert.Single(windows));
        Assert.Equal(["Permanent", "Startup"], client.Host.Scenes.Loaded.Select(scene => scene.Name));
        Assert.Null(client.GameEntry.Game.BaseWorld);
        Assert.Equal(1, client.Host.Clock.TimeScale);
    }

    private static void EnterMenu(TestClient client)
    {
        client.WaitFor<LoginWindow>();
        client.Settle();
        client.Press("btnLogin");
        client.WaitFor<MainMenuWindow>(seconds: 600);
    }

    private static void Load(TestClient client, Func<bool> hasGotFarEnough)
    {
        EnterMenu(client);
        client.WaitUntil(() => client.Sees("LoadingWindow") || Tap(client, "btnFight"), seconds: 1);
        client.WaitUntil(hasGotFarEnough, seconds: 600);
    }

    private static bool Tap(TestClient client, string? name = null)
    {
        client.Press(name is null ? new Vector2(375, 60) : client.PositionOf(name));
        return false;
    }
}
