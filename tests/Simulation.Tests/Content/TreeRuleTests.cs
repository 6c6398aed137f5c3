using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Tests.Content;

public class TreeRuleTests
{
    private const string Counting = """{ "CheckEvent": {} }""";

    [Theory]
    [InlineData(Counting, "CheckEvent")]
    [InlineData("""{ "TriggerBoolean": {} }""", "TriggerBoolean")]
    [InlineData("""{ "GraphOwnerControl": { "control": "PauseBehaviour" } }""", "GraphOwnerControl")]
    [InlineData("""{ "GraphOwnerControl": { "control": "PauseBehaviour", "agentId": "$_other" } }""", null)]
    [InlineData("""{ "Filter": {} }""", "Filter")]
    [InlineData("""{ "Filter": { "filterMode": "LimitNumberOfTimes" } }""", null)]
    [InlineData($$"""{ "Sequencer": [{ "WaitUntil": { "condition": {{Counting}} } }] }""", "WaitUntil")]
    [InlineData($$"""{ "ConditionList": { "conditions": [{{Counting}}] } }""", "ConditionList")]
    public void ATreeThatCountsFramesIsReported(string root, string? node)
    {
        var graphs = new GraphLibrary([new("trees/Poison.json", $$"""{ "root": {{root}} }""")]);
        string[] expected = node is null ? [] : [$"trees/Poison.json, {node}: It counts rendered frames."];
        Assert.Equal(expected, TreeRules.FindFrameCounters(graphs));
    }
}
