using Hexbond.Game.App;
using Hexbond.Game.App.Windows;

namespace Hexbond.Game.Screens.Frontend.SignIn;

/// <summary>The tutorial's reward: a hero hands over the first cup. The guide speaks over it, and closes it.</summary>
public sealed class RewardHeroWindow : AppWindow<RewardHeroViewModel>
{
    protected override void Bind(RewardHeroViewModel model)
    {
    }

    protected override void OnStart()
    {
        GameEntry.Forget(GameEntry.Role.SignInViewModel.CheckIn());
        GameEntry.Role.FirstSignIn = false;
        OpenGuideWindow();
    }

    private void OpenGuideWindow() => GameEntry.Role.OpenGuideWidnow();
}

/// <summary>What the guide closes the tutorial's reward by.</summary>
public sealed class RewardHeroViewModel(GameEntry gameEntry) : OptionBase(gameEntry);
