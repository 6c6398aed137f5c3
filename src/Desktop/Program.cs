using System.Numerics;
using Hexbond.Desktop.Windows;
using Hexbond.Engine;
using Hexbond.Game.Presentation.Board;
using Hexbond.Game.Presentation.Figures;
using Hexbond.Game.Presentation.Toy;

var host = new EngineHost(new EngineOptions());
bool battle = args.Length == 0;
var options = battle ? new WindowOptions() : new WindowOptions() { Width = 1400, Height = 1000 };
host.Interface.WindowSize = new Vector2(options.Width, options.Height);
using var window = new GameWindow(host, options);
string[] names = ["Knight", "FireMage", "Ranger", "Berserker", "Saint", "Assassin", "Wraith", "IceQueen", "General", "Paladin"];
if (battle)
{
    BoardCamera.Create(host);
    host.Scenes.Create("Battle").Add<ToyBattle>();
}
else if (args is [_, _, ..])
{
    var sheet = new FigureSheet(host, new FigureFactory(host), 9, args.Length / 2);
    for (int i = 0; i + 1 < args.Length; i += 2)
        sheet.AddMovement(args[i], args[i + 1], i / 2);
}
else
{
    var sheet = new FigureSheet(host, new FigureFactory(host), 5, 2);
    for (int i = 0; i < 10; i++)
        sheet.Add(names[i], i % 5, i / 5);
}
host.Run(window);
