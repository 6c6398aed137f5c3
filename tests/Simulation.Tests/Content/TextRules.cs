using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Tests.Content;

internal static class TextRules
{
    public static IEnumerable<string> Check(ContentTables content)
    {
        var owners = content.All<DRLocal>().Where(row => row.Key != "")
            .GroupBy(row => row.Key).ToDictionary(rows => rows.Key, rows => rows.First().Id);
        return content.Check<DRLocal>(
            ("The text exists in all three languages", row =>
                row.English != "" && row.Simplified_Chinese != "" && row.Traditional_Chinese != ""),
            ("No row above has the same Key", row => row.Key == "" || owners[row.Key] == row.Id));
    }
}
