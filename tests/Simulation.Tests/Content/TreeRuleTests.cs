using Hexbond.Simulation.Battle.Behaviour.Graphs;

namespace Hexbond.Simulation.Tests.Content;

public class TreeRuleTests
{
    private const string Counting = """{ "CheckEvent": {} }""";
    private const string FindSelf = """{ "GetSelfEntityID": { "targetID": "$_self" } }""";
    private const string Heal = """{ "SetProperty": { "targetId": "$_self", "propertyKey": "Hp" } }""";
    private const string RunPart = """{ "SubTree": { "tree": "Part" } }""";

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

    [Theory]
    [InlineData("""{ "SetProperty": { "propertyKey": "Hp", "intValue": 30 } }""", true)]
    [InlineData("""{ "ActionList": { "actions": [{ "SetPropertyMaxForSelf": { "intValue": "$_hp" } }] } }""", true)]
    [InlineData("""{ "SetProperty": { "propertyKey": "Hp", "valueType": "Int", "intValue": 30 } }""", false)]
    [InlineData("""{ "SetProperty": { "propertyKey": "Hp", "f64Value": 0.5 } }""", false)]
    [InlineData("""{ "GetEntityPropertyAction": { "propertyKey": "Hp", "intValue": "$_hp" } }""", false)]
    public void AnIntValueThatDoesNotCountIsReported(string root, bool isReported)
    {
        var graphs = new GraphLibrary([new("trees/Poison.json", $$"""{ "root": {{root}} }""")]);
        Assert.Equal(isReported, TreeRules.FindUnusedIntValues(graphs).Any());
    }

    [Theory]
    [InlineData("""{ "SetProperty": { "propertyKey": "AttackAD" } }""", true)]
    [InlineData("""{ "SetProperty": { "propertyKey": "Attack_AD" } }""", false)]
    [InlineData("""{ "SetProperty": { "propertyKey": "$_key" } }""", false)]
    public void APropertyThatNoHeroHasIsReported(string root, bool isReported)
    {
        var graphs = new GraphLibrary([new("trees/Poison.json", $$"""{ "root": {{root}} }""")]);
        Assert.Equal(isReported, TreeRules.FindUnknownProperties(graphs).Any());
    }

    [Theory]
    [InlineData("""{ "SetProperty": { "propertyKey": "Hp" } }""", FindSelf, true)]
    [InlineData(Heal, FindSelf, true)]
    [InlineData($"{FindSelf}, {Heal}", FindSelf, false)]
    [InlineData($"{RunPart}, {Heal}", FindSelf, false)]
    [InlineData($"{FindSelf}, {RunPart}", Heal, false)]
    public void ATaskWithoutAUnitIsReported(string tasks, string part, bool isReported)
    {
        var graphs = new GraphLibrary(
        [
            new("trees/Poison.json", $$"""{ "root": { "Sequencer": [{{tasks}}] } }"""),
            new("trees/Part.json", $$"""{ "root": {{part}} }"""),
        ]);
        Assert.Equal(isReported, TreeRules.FindMissingUnits(graphs).Any());
    }
}
