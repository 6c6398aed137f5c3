using Hexbond.Game.Presentation.Board;
using Hexbond.Game.Presentation.BodyEffects;
using Hexbond.Game.Presentation.Figures;
using Hexbond.Game.Presentation.Views;

namespace Hexbond.Game.Presentation;

/// <summary>What a battle's presentation loads: the models of its entities, its curves, and its scene.</summary>
internal static class BattleAssets
{
    public static void Serve(GameEntry gameEntry)
    {
        EntityTemplates.Serve(gameEntry.Host);
        CurvesManager.Init(gameEntry.Host);
        HeroPictures.Serve(gameEntry.Host);
        gameEntry.Host.Scenes.Define(MeadowScene.Name, scene => MeadowScene.Build(scene, gameEntry.Content.Map));
    }
}
