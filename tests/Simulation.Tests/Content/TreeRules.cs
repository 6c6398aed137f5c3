using Hexbond.Rounds;
using Hexbond.Simulation.Battle.Behaviour.BattleTasks.Properties;
using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Tasks;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Tests.Content;

internal static class TreeRules
{
    public static IEnumerable<string> Check(ContentTables content) =>
    [
        .. content.Check<DRTacticData>(
            ("TacticPath names a tree", row => GameTrees.Shared.Find(row.TacticPath) is not null)),
        .. FindFrameCounters(GameTrees.Shared),
        .. FindUnusedIntValues(GameTrees.Shared),
    ];

    /// <summary>Frames differ from player to player, and so would the battle.</summary>
    public static IEnumerable<string> FindFrameCounters(GraphLibrary graphs) =>
        from asset in graphs.Assets
        from node in asset.Read(new Blackboard()).Nodes
        where node.WaitsForFrame
        select $"{asset.File}, {node.Name}: It counts rendered frames.";

    /// <summary>Such a task takes the other value, which is 0.</summary>
    public static IEnumerable<string> FindUnusedIntValues(GraphLibrary graphs) =>
        from asset in graphs.Assets
        from task in TasksOf(asset).OfType<PropertyAction>()
        where task.ValueType != PropertyValueType.Int && task.IntValue is not { Name: null, Value: 0 }
        select $"{asset.File}, {task.GetType().Name}: intValue only counts with \"valueType\": \"Int\".";

    /// <summary>What the nodes of a graph do, also as parts of other tasks.</summary>
    public static IEnumerable<GraphTask> TasksOf(GraphAsset asset) =>
        asset.Read(new Blackboard()).Nodes.SelectMany(TasksIn);

    private static IEnumerable<GraphTask> TasksIn(object part) =>
        from property in part.GetType().GetProperties()
        where property.PropertyType.IsAssignableTo(typeof(GraphTask))
            || property.PropertyType.IsAssignableTo(typeof(IEnumerable<GraphTask>))
        from task in property.GetValue(part) switch
        {
            GraphTask single => [single],
            IEnumerable<GraphTask> several => several,
            _ => [],
        }
        from found in TasksIn(task).Prepend(task)
        select found;
}
