using Hexbond.Rounds;
using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Tests.Content;

internal static class TreeRules
{
    public static IEnumerable<string> Check(ContentTables content) =>
    [
        .. content.Check<DRTacticData>(
            ("TacticPath names a tree", row => GameTrees.Shared.Find(row.TacticPath) is not null)),
        .. FindFrameCounters(GameTrees.Shared),
    ];

    /// <summary>Frames differ from player to player, and so would the battle.</summary>
    public static IEnumerable<string> FindFrameCounters(GraphLibrary graphs) =>
        from asset in graphs.Assets
        from node in asset.Read(new Blackboard()).Nodes
        where node.WaitsForFrame
        select $"{asset.File}, {node.Name}: It counts rendered frames.";
}
