using Hexbond.Engine;
using Hexbond.Game.App;
using Hexbond.Game.App.Windows;
using Hexbond.Game.Online.Web;
using Hexbond.Game.Screens.Frontend.Guide;
using Hexbond.Game.Screens.Frontend.Login;
using Hexbond.Game.Screens.Frontend.Menu;
using Hexbond.Simulation.Battle.Match;

namespace Hexbond.Driver;

/// <summary>A client whose player has finished the tutorial, and knows the buttons on the way into a match.</summary>
public class OnlinePlayer : TestClient
{
    /// <param name="server">Where the account is made.</param>
    /// <param name="device">The same device is the same player.</param>
    /// <param name="profileFolder">Without one, nothing outlives the client.</param>
    /// <param name="language">Its code; without one, the default.</param>
    public OnlinePlayer(TestServer server, string device, string? profileFolder = null, string? language = null)
        : base(
            server.Settings, new GameOptions { Language = language },
            new EngineOptions { DeviceId = device, ProfileFolder = profileFolder })
    {
        Await(() => GameEntry.Role.SignIn(NetWebComponent.GetMD5Hash(device)));
        Await(() => GameEntry.Role.SendGuideStep(isGuided: true, GuideSteps.Finished));
    }

    public long Uid => GameEntry.Role.GetUserID();

    /// <summary>The match that is loaded.</summary>
    public FightSystem Match => GameEntry.Game.GetSystem<FightSystem>()!;

    public int Cups => Await(GameEntry.Role.DownLoadUserInfo).data!.rich.cup;

    public void PressPlay()
    {
        WaitFor<LoginWindow>();
        Settle();
        Press("btnLogin");
    }

    /// <summary>Runs frames until the menu is the only window.</summary>
    public void WaitForMenu()
    {
        WaitFor<MainMenuWindow>();
        WaitUntil(() => GameEntry.UI.WindowCount == 1);
        Settle();
    }

    public void PressFight()
    {
        WaitForMenu();
        Press("btnFight");
    }

    /// <summary>Presses the one button of the dialog that comes.</summary>
    /// <returns>What the dialog said.</returns>
    public string ConfirmDialog()
    {
        WaitFor<AlertDialogWindow>();
        var message = Read("Message");
        Press("ConfirmButtonSingle");
        return message;
    }
}
