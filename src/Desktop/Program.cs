using Hexbond.Desktop.Sound;
using Hexbond.Desktop.Windows;
using Hexbond.Engine;
using Hexbond.Game.Match;

var host = new EngineHost(new EngineOptions { LogSink = entry => Console.Error.WriteLine(entry) });
using var speakers = new Speakers(host);
using var window = new GameWindow(host, new WindowOptions());
PracticeMatch.Open(host);
host.Run(window);
