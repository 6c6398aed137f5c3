using System.Text.RegularExpressions;
using Hexbond.Driver;
using Hexbond.Engine;
using Hexbond.Game.Diagnostics;
using Hexbond.Game.Match;
using Hexbond.Simulation.Data.Rows;
using Hexbond.Tests;

namespace Hexbond.Game.Tests.Diagnostics;

public sealed class ProbeTests
{
    [Theory]
    [InlineData(24.99, 1536, "green", "24.99", "3.00 MB", "<color=red>1.50 KB")]
    [InlineData(25, -2097152, "red", "25.00", "1.00 MB", "<color=green>-2097152 B")]
    public void AReportCountsFromTheFirstBegin(
        double milliseconds, long growth, string color, string time, string usedNow, string change)
    {
        using DebugRig rig = new();
        HeapSize heap = new(3 << 20, 4 << 20);
        HookUtils probes = new(rig.Host.Log, rig.Tools.Paths, rig.Clock) { ReadHeap = () => heap };

        probes.Begin("Load");
        rig.Clock.Advance(TimeSpan.FromMilliseconds(milliseconds));
        heap = heap with { Used = heap.Used + growth };
        probes.Begin("Load");
        probes.End("Load");
        probes.End("Load");

        var rule = new string('-', 60);
        Assert.Equal(
            $"<color={color}> Load > [{time} ms] - 执行完成... </color>\n{rule}\n"
            + $"代码堆内存 - [3.00 MB , {usedNow} , {change}</color>]\n"
            + $"总代码堆内存 - [4.00 MB , 4.00 MB , <color=green>0 B</color>]\n{rule}\n",
            Assert.Single(rig.Entries).Text);
    }

    [Fact]
    public void MonitoringKeepsARowForEachProbeAndQuotesItsKey()
    {
        using DebugRig rig = new();
        HookUtils probes = new(rig.Host.Log, rig.Tools.Paths, rig.Clock) { ReadHeap = () => default };

        Probe("unwatched");
        probes.IsMonitoring = true;
        Probe("plain");
        Probe("[\"A\" , 0]");
        probes.IsMonitoring = false;

        Assert.Equal(
            "plain,0 B,1.5\n\"[\"\"A\"\" , 0]\",0 B,1.5\n", rig.Read($"Data/Brindle/{DebugRig.Stamp}.csv"));

        void Probe(string key)
        {
            probes.Begin(key);
            rig.Clock.Advance(TimeSpan.FromMilliseconds(1.5));
            probes.End(key);
        }
    }

    [Fact]
    public void AStartAndABattleLeaveTheirReportsInTheLogAndNoOtherFile()
    {
        using TestFolder profile = new();
        List<string> keys = ["PreloadDataCtrl.LoadData", "GameEntry.InitComponents"];
        using (var client = TestClient.Offline(engine: new EngineOptions { ProfileFolder = profile.Path }))
        {
            var systems = Fight(client);
            keys.AddRange(systems.Select(system => $"[{system} , 0].OnInit."));
            keys.AddRange(systems.Select(system => $"[{system} , 0].OnEnter."));
            Assert.Empty(client.Log);
        }

        keys.AddRange(["ClearCache 前", "ClearCache 后"]);
        var log = File.ReadAllText(Assert.Single(Directory.GetFiles(profile.File("Logs"))));
        Assert.Equal(keys, Regex.Matches(log, @"<color=\w+> (.*) > \[").Select(match => match.Groups[1].Value));
        Assert.Equal([profile.File("Logs")], Directory.GetDirectories(profile.Path));
    }

    [Fact]
    public void AMonitoredBattleAndTheTriggerLinesAreSavedInTheProfile()
    {
        using TestFolder profile = new();
        using (var client = TestClient.Offline(engine: new EngineOptions { ProfileFolder = profile.Path }))
        {
            var tools = client.GameEntry.DebugTools;
            tools.Probes.IsMonitoring = true;
            var systems = Fight(client);
            tools.Probes.IsMonitoring = false;
            Assert.Equal(2 * systems.Length, File.ReadAllLines(OnlyFileIn("Data/Brindle")).Length);

            tools.TriggerFile.Append("a");
            tools.TriggerFile.PathFinding_AppendLine("not recorded");
            tools.TriggerFile.FrameAsync_AppendLine("b");
        }

        Assert.Equal("a\tb\t\n\n", File.ReadAllText(OnlyFileIn("EntityTriggerRecords")));

        string OnlyFileIn(string folder) => Assert.Single(Directory.GetFiles(profile.File(folder)));
    }

    [Fact]
    public void AStampHasTheTimeAndItsMilliseconds()
    {
        using DebugRig rig = new();
        rig.Clock.Advance(TimeSpan.FromMilliseconds(42));

        Assert.Equal("a 时间 : 03/07/2026 15:05:09 . 毫秒 : 42", DebugLogTimer.GetTime("a", rig.Clock));
    }

    /// <summary>Plays the beginning of the tutorial's battle, and gives the systems of its world.</summary>
    private static Type[] Fight(TestClient client)
    {
        var game = client.GameEntry.Game;
        client.Await(async () =>
        {
            await game.InitGame(GameData.Level(client.GameEntry.DataTable.RequireDataRow<DRMap>(101), uid: 1));
            game.GameReady();
            return game;
        });
        client.Wait(0.5);
        return [.. game.BaseWorld!.GetAllSystem().Select(system => system.GetType())];
    }
}
