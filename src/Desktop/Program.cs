using System.Numerics;
using Hexbond.Desktop.Sound;
using Hexbond.Desktop.Windows;
using Hexbond.Engine;
using Hexbond.Game.Presentation.Figures;
using Hexbond.Game.Presentation.Toy;

var host = new EngineHost(new EngineOptions { LogSink = entry => Console.Error.WriteLine(entry) });
bool battle = args.Length == 0;
var options = battle ? new WindowOptions() : new WindowOptions() { Width = 1400, Height = 1000 };
host.Interface.WindowSize = new Vector2(options.Width, options.Height);
using var speakers = new Speakers(host);
using var window = new GameWindow(host, options);
if (battle)
{
    ToyBattle.Open(host);
}
else if (args is [_, _, ..])
{
    var sheet = new FigureSheet(host, new FigureFactory(host), 9, args.Length / 2);
    for (int i = 0; i + 1 < args.Length; i += 2)
        sheet.AddMovement(args[i], args[i + 1], i / 2);
}
else
{
    string[] names = [.. Directory.GetFiles(Path.Combine(AppContext.BaseDirectory, "content/Art/Entities/Heroes"))
        .Select(file => "Heroes/" + Path.GetFileName(file).Split('.')[0]).Order(StringComparer.Ordinal)];
    var sheet = new FigureSheet(host, new FigureFactory(host), 7, 5);
    for (int i = 0; i < names.Length; i++)
        sheet.Add(names[i], i % 7, i / 7);
}
host.Run(window);
