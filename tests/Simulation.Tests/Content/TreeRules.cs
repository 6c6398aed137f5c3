using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Tests.Content;

internal static class TreeRules
{
    public static IEnumerable<string> Check(ContentTables content) =>
        content.Check<DRTacticData>(("TacticPath is filled in", row => row.TacticPath != ""));
}
