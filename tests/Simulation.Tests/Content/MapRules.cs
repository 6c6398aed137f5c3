using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Tests.Content;

internal static class MapRules
{
    public static IEnumerable<string> Check(ContentTables content) =>
        content.Check<DRMap>(("SceneName is filled in", row => row.SceneName != ""));
}
