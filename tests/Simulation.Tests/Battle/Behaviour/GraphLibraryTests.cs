using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Behaviour.Reading;
using Hexbond.Simulation.Battle.Behaviour.Tasks;

namespace Hexbond.Simulation.Tests.Battle.Behaviour;

public class GraphLibraryTests
{
    private const string Outer = """{ "variables": { "time": "int" }, "root": { "SubTree": { "tree": "Inner" } } }""";

    /// <summary>Each file has one fault, and the message says where it is.</summary>
    [Theory]
    [InlineData(
        """{ "root": { "Sequencer": [{ "Wait": {} }, { "Wiat": {} }] } }""",
        "root > Sequencer 2: There is no node or task Wiat.")]
    [InlineData(
        """{ "root": { "WaitUntil": { "condition": { "Wait": {} } } } }""",
        "root > WaitUntil: There is no ConditionTask Wait.")]
    [InlineData(
        """{ "root": { "Inverter": { "child": { "Wait": { "waitTime": "$time" } } } } }""",
        "root > Inverter > Wait: There is no variable time.")]
    [InlineData(
        """{ "variables": { "time": "int" }, "root": { "Wait": { "waitTime": "$time" } } }""",
        "root > Wait: The variable time is of another type.")]
    [InlineData(
        """{ "variables": { "time": "float" }, "root": { "RunForever": {} } }""",
        "variable time: There is no type float.")]
    [InlineData(
        """{ "branches": { "again": { "Sequencer": ["again"] } }, "root": "again" }""",
        "root > again > Sequencer 1: The branch again leads back to itself.")]
    [InlineData("""{ "root": "again" }""", "root: There is no branch again.")]
    [InlineData("""{ "root": { "SubTree": { "tree": "Poison" } } }""", "SubTree: Poison would run inside of itself.")]
    [InlineData("""{ "root": { "SubTree": { "tree": "Missing" } } }""", "SubTree: There is no BehaviourTree Missing.")]
    [InlineData("""{ "root": { "Wait": { "time": 1 } } }""", "root > Wait: It has no field time.")]
    [InlineData("""{ "root": { "Wait": { "elapsedTime": 1 } } }""", "root > Wait: It has no field elapsedTime.")]
    [InlineData("""{ "root": { "Wait": { "waitTime": "long" } } }""", "root > Wait: \"long\" does not fit here.")]
    [InlineData("""{ "root": { "Wait": { "finishStatus": "Won" } } }""", "root > Wait: \"Won\" does not fit here.")]
    [InlineData("""{ "root": { "ClearList": { "targetList": [1] } } }""", "root > ClearList: [1] must be a variable.")]
    [InlineData(
        """{ "root": { "Inverter": [{ "Wait": {} }, { "Wait": {} }] } }""",
        "root > Inverter: It takes no more than 1 children.")]
    [InlineData(
        """{ "root": { "ProbabilitySelector": [{ "Wait": {} }] } }""",
        "root > ProbabilitySelector: Each child needs one of the childWeights.")]
    [InlineData("""{ "root": { "Wait": {}, "RunForever": {} } }""", "root: Write { \"Name\": ... } instead of")]
    [InlineData(
        """{ "root": { "Sequencer": { "children": { "Wait": {} } } } }""",
        "root > Sequencer: Write [ ... ] instead of { \"Wait\": {} }.")]
    [InlineData(
        """{ "root": { "Sequencer": { "outConnections": [1] } } }""",
        "root > Sequencer: It has no field outConnections.")]
    [InlineData("""{ "root": { "Wait": 3 } }""", "root > Wait: Write { ... } instead of 3.")]
    [InlineData("""[]""", "graph: Write { ... } instead of [].")]
    [InlineData("""{ "repeat": true }""", "graph: The root is missing.")]
    [InlineData(
        """{ "states": { "Go": { "EmptyState": { "transitions": [{ "to": "Stop" }] } } } }""",
        "Go > EmptyState: There is no state \"Stop\" to go to.")]
    [InlineData("""{ "states": { "Go": { "Wait": {} } } }""", "Go: There is no state Wait.")]
    [InlineData("""{ "states": { "Go": { "AnyState": {} } } }""", "graph: The first of the states must be one")]
    [InlineData("""{ "root": { "Wait": { } }""", "line 1: ")]
    public void AFaultyFileIsRefusedWithItsPlace(string text, string fault)
    {
        var e = Assert.Throws<GraphException>(() => new GraphLibrary([new("trees/Poison.json", text)]));
        Assert.StartsWith($"trees/Poison.json, {fault}", e.Message);
    }

    [Theory]
    [InlineData(
        "trees/Outer.json",
        """{ "root": { "Wait": {} } }""",
        "trees/Outer.json, tree: trees/old/Outer.json bears the same name.")]
    [InlineData(
        "trees/Inner.json",
        """{ "root": { "SubTree": { "tree": "Outer" } } }""",
        "trees/Inner.json, SubTree: Outer would run inside of itself.")]
    [InlineData(
        "trees/Inner.json",
        """{ "variables": { "time": "text" }, "root": { "Wait": {} } }""",
        "trees/Inner.json, variable time: The graph around this one has")]
    public void FilesThatDoNotGoTogetherAreRefused(string path, string text, string fault)
    {
        var e = Assert.Throws<GraphException>(
            () => new GraphLibrary([new("trees/old/Outer.json", Outer), new(path, text)]));
        Assert.StartsWith(fault, e.Message);
    }

    [Fact]
    public void ATaskThatWouldRememberItsLastRunIsRefused()
    {
        const string Text = """{ "root": { "Hoard": {} } }""";
        var e = Assert.Throws<GraphException>(
            () => new GraphLibrary([new("trees/Poison.json", Text)], typeof(Hoard).Assembly));
        Assert.StartsWith("Hoard, _found: It would outlast its run.", e.Message);
    }

    private sealed class Hoard : ActionTask
    {
        private readonly HashSet<int> _found = [];

        protected override void OnExecute() => EndAction(_found.Add(1));
    }
}
