using Hexbond.Game.Match;
using Hexbond.Game.Screens.Frontend.Guide;
using Hexbond.Game.Screens.Frontend.Title;

namespace Hexbond.Game.Screens.Frontend.Loading;

/// <summary>The design mode's load: it prepares a game where it is, without a scene and without the room.</summary>
public sealed class LoadingGameOnlyViewModel(GameEntry gameEntry, GameData gameData)
    : LoadingLevelViewModel(gameEntry, gameData)
{
    protected override async Task LoadSteps()
    {
        await Preload();
        GameEntry.Host.Assets.UnloadUnused();
        GameData.NextLoadingEnd();

        // There is nobody to teach.
        GameEntry.Role.GuideStep = GuideSteps.Ready;
        await GameEntry.Game.InitGame(GameData);
        LoadingFinish(success: true);
        GameEntry.Game.GameReady();
    }

    protected override Task OpenWayOut() => ModeSelectionView.Open(GameEntry);
}
