using Hexbond.Game.App;
using Hexbond.Game.Presentation.Board;
using Hexbond.Game.Presentation.Figures;
using Hexbond.Game.Presentation.Views;

namespace Hexbond.Game.Presentation;

/// <summary>What a battle loads that is made by code: the models of its entities, and the scene of its map.</summary>
internal static class BattleAssets
{
    public static void Serve(GameEntry gameEntry)
    {
        EntityTemplates.Serve(gameEntry.Host);
        HeroPictures.Serve(gameEntry.Host);
        gameEntry.Host.Scenes.Define(MeadowScene.Name, scene => MeadowScene.Build(scene, gameEntry.Content.Map));
    }
}
