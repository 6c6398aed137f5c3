using Hexbond.Engine.Scenes;
using Hexbond.Game.Match;
using Hexbond.Game.Online.Account;
using Hexbond.Game.Screens.Frontend.Guide;
using Hexbond.Game.Screens.Frontend.Loading;
using Hexbond.Game.Screens.Frontend.Menu;
using Hexbond.Game.Screens.Frontend.SignIn;
using Hexbond.Simulation.Battle;

namespace Hexbond.Game.Screens;

/// <summary>
/// The windows that go with an account. Several screens reach their view models, which are kept here.
/// </summary>
public static class AccountScreens
{
    extension(IRoleService role)
    {
        public SignInViewModel SignInViewModel => role.ViewModels.SignIn;

        public MainMenuViewModel? MainMenuViewModel
        {
            get => role.ViewModels.MainMenu;
            set => role.ViewModels.MainMenu = value;
        }

        public RewardHeroViewModel? RewardHeroViewModel
        {
            get => role.ViewModels.RewardHero;
            set => role.ViewModels.RewardHero = value;
        }

        /// <inheritdoc cref="SignInViewModel.SignDate"/>
        public string SignDate => role.SignInViewModel.SignDate;

        /// <summary>That of the overlay which was opened last.</summary>
        public GuideViewModel? GuideViewModel => role.ViewModels.Guide;

        /// <summary>That of the last way into a battle.</summary>
        public LoadingViewModel? LoadingViewModel => role.ViewModels.Loading;

        private AccountViewModels ViewModels => role.GameEntry.Services.Resolve<AccountViewModels>();

        public SignInViewModel GetSignInViewModel() => role.SignInViewModel;

        /// <summary>A new view model, which is the current guide from now on.</summary>
        public GuideViewModel GetGuideViewModel() => role.ViewModels.Guide = new GuideViewModel(role.GameEntry);

        /// <summary>Opens a new guide overlay, which shows the account's step.</summary>
        /// <param name="obj1">What the step points at.</param>
        /// <param name="step">A step to go to first.</param>
        public void OpenGuideWidnow(SceneObject? obj1 = null, int? step = null)
        {
            var guide = role.GetGuideViewModel();
            guide.Obj1 = obj1;
            role.GuideStep = step ?? role.GuideStep;
            role.GameEntry.Forget(guide.Open());
        }

        /// <summary>A new view model that loads this game, kept for <c>CloseLoadingWindow</c>.</summary>
        public LoadingViewModel GetLoadingViewModel(GameData gameData)
        {
            var players = gameData.GameType == GameType.Online
                ? new LoadingInfoViewModel(role.GameEntry, gameData.SelfPlayer.Uid, gameData.OtherPlayer.Uid)
                : null;
            return role.ViewModels.Loading = new LoadingLevelViewModel(role.GameEntry, gameData, players);
        }

        public void CloseLoadingWindow()
        {
            role.LoadingViewModel?.Close();
            role.ViewModels.Loading = null;
        }
    }
}

/// <summary>What <see cref="AccountScreens"/> keeps, anew for each account service.</summary>
public sealed class AccountViewModels(GameEntry gameEntry)
{
    public SignInViewModel SignIn { get; } = new(gameEntry);
    public MainMenuViewModel? MainMenu { get; set; }
    public RewardHeroViewModel? RewardHero { get; set; }
    public GuideViewModel? Guide { get; set; }
    public LoadingViewModel? Loading { get; set; }
}
