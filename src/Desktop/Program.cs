using System.Numerics;
using Hexbond.Desktop.Windows;
using Hexbond.Engine;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Scenes;
using Hexbond.Game.Presentation.Board;
using Hexbond.Game.Presentation.Figures;

var host = new EngineHost(new EngineOptions());
bool battle = args.Length == 0;
var options = battle ? new WindowOptions() : new WindowOptions() { Width = 1400, Height = 1000 };
host.Interface.WindowSize = new Vector2(options.Width, options.Height);
using var window = new GameWindow(host, options);
var figures = new FigureFactory(host);
string[] names = ["Knight", "FireMage", "Ranger", "Berserker", "Saint", "Assassin", "Wraith", "IceQueen", "General", "Paladin"];
if (battle)
{
    _ = new BoardScene(host);
    SceneObject eye = host.Scenes.Create("Main Camera");
    eye.Transform.LocalPosition = new Vector3(6, 59.7417f, 30.6f);
    eye.Transform.LocalEulerAngles = new Vector3(72.08f, -180, 0);
    var camera = eye.Add<Camera>();
    camera.Near = 25;
    camera.Far = 120;
    camera.Lean = 0.6f;
    (int Column, int Row)[] spots = [(1, 8), (4, 9), (7, 8), (2, 6), (6, 6), (1, 2), (4, 1), (7, 2), (3, 4), (5, 4)];
    string[] clips = ["stand", "skill", "attack", "attack", "skill", "run", "stand", "skill", "attack", "attack"];
    for (int i = 0; i < 10; i++)
    {
        SceneObject f = figures.Create(names[i]);
        f.Transform.LocalPosition = BoardPlan.PlaceOf(spots[i].Column, spots[i].Row);
        f.Transform.LocalScale = new Vector3(1.7f);
        f.Transform.LocalEulerAngles = new Vector3(0, i < 5 ? 180 : 0, 0);
        f.Get<Hexbond.Engine.Motion.Skeletons.Animator>()!.Play(clips[i]);
    }
}
else if (args is [_, _, ..])
{
    var sheet = new FigureSheet(host, figures, 9, args.Length / 2);
    for (int i = 0; i + 1 < args.Length; i += 2)
        sheet.AddMovement(args[i], args[i + 1], i / 2);
}
else
{
    var sheet = new FigureSheet(host, figures, 5, 2);
    for (int i = 0; i < 10; i++)
        sheet.Add(names[i], i % 5, i / 5);
}
host.Run(window);
