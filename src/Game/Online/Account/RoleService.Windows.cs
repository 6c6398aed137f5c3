using Hexbond.Engine.Scenes;
using Hexbond.Game.Match;
using Hexbond.Game.Screens.Frontend.Guide;
using Hexbond.Game.Screens.Frontend.Loading;
using Hexbond.Game.Screens.Frontend.Menu;
using Hexbond.Game.Screens.Frontend.SignIn;
using Hexbond.Simulation.Battle;

namespace Hexbond.Game.Online.Account;

// The view models of the account's windows. They are kept here because several screens reach them.
public sealed partial class RoleService
{
    public SignInViewModel SignInViewModel { get; } = new(gameEntry);
    public MainMenuViewModel? MainMenuViewModel { get; set; }
    public RewardHeroViewModel? RewardHeroViewModel { get; set; }

    /// <summary>That of the overlay which was opened last.</summary>
    public GuideViewModel? GuideViewModel { get; private set; }

    /// <summary>That of the last way into a battle.</summary>
    public LoadingViewModel? LoadingViewModel { get; private set; }

    public SignInViewModel GetSignInViewModel() => SignInViewModel;

    public GuideViewModel GetGuideViewModel() => GuideViewModel = new GuideViewModel(gameEntry);

    public void OpenGuideWidnow(SceneObject? obj1 = null, int? step = null)
    {
        var guide = GetGuideViewModel();
        guide.Obj1 = obj1;
        GuideStep = step ?? GuideStep;
        gameEntry.Forget(guide.Open());
    }

    public LoadingViewModel GetLoadingViewModel(GameData gameData)
    {
        var players = gameData.GameType == GameType.Online
            ? new LoadingInfoViewModel(gameEntry, gameData.SelfPlayer.Uid, gameData.OtherPlayer.Uid)
            : null;
        return LoadingViewModel = new LoadingLevelViewModel(gameEntry, gameData, players);
    }

    public void CloseLoadingWindow()
    {
        LoadingViewModel?.Close();
        LoadingViewModel = null;
    }
}
