namespace Hexbond.Simulation.Tests.Battle.Behaviour;

/// <summary>Tasks as a graph's file names them. What they say stands in the diary of <see cref="NodeTests"/>.</summary>
internal static class Sayings
{
    public const string A = """{ "Say": { "text": "a" } }""";
    public const string B = """{ "Say": { "text": "b" } }""";
    public const string C = """{ "Say": { "text": "c" } }""";
    public const string A2 = """{ "Say": { "text": "a", "updates": 2 } }""";
    public const string B3 = """{ "Say": { "text": "b", "updates": 3 } }""";
    public const string Endless = """{ "Say": { "text": "e", "updates": 99 } }""";
    public const string X = """{ "Say": { "text": "x", "fails": true } }""";
    public const string Yes = """{ "CheckInt": { "valueA": 1, "valueB": 1 } }""";
    public const string No = """{ "CheckInt": { "valueA": 1, "valueB": 2 } }""";
}
