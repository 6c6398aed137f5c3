using Hexbond.Engine.Graphics;
using Hexbond.Engine.Scenes;
using Hexbond.Game.Presentation.Figures;
using Hexbond.Simulation.Battle;

namespace Hexbond.Game.Presentation.Board;

/// <summary>
/// The main camera: it looks steeply down on the whole board, and lets what stands there lean into view.
/// </summary>
public static class BoardCamera
{
    public static Camera Create(Scene scene)
    {
        var eye = scene.Create("Main Camera");
        eye.Tag = "MainCamera";
        eye.Transform.LocalPosition = GameCfg.OpponentCamPos.ToVector3();
        eye.Transform.LocalEulerAngles = GameCfg.OpponentCamRot.ToVector3();
        var camera = eye.Add<Camera>();
        camera.FieldOfView = 30;
        camera.MinAspect = 750f / 1625;
        camera.Near = 25;
        camera.Far = 130;
        camera.Lean = 0.6f;
        camera.LayerMask = ~(1 << Studio.Layer);
        return camera;
    }
}
