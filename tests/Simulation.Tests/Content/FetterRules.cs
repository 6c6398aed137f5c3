using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Tests.Content;

internal static class FetterRules
{
    public static IEnumerable<string> Check(ContentTables content) => content.Check<DRFetter>(
        ("FetterDesID1 to FetterDesID5 are texts", row =>
            new[] { row.FetterDesID1, row.FetterDesID2, row.FetterDesID3, row.FetterDesID4, row.FetterDesID5 }
                .All(content.HasText)),
        ("Heads counts up without holes", row =>
            row.Heads.Count > 0 && row.Heads.SequenceEqual(Enumerable.Range(row.Heads[0], row.Heads.Count))),
        ("Enough heroes have it for the last of Heads", row =>
            content.All<DRHero>().Count(hero => hero.Fetter.Contains(row.Id)) >= row.Heads.LastOrDefault()),
        ("ParamList has a value for each Title, level after level", row =>
            row.ParamList.Count == row.Title.Count * row.Heads.Count),
        ("The text FetterDesID3 has a part between commas for each Title, in every language", row =>
            content.Find<DRLocal>(row.FetterDesID3) is not { } text
            || new[] { text.English, text.Simplified_Chinese, text.Traditional_Chinese }
                .All(titles => titles.Split(',').Length == row.Title.Count)),
        ("Buffs names buffs with a value for each level", row => row.Buffs.TrueForAll(id =>
            content.Find<DRBuff>(id) is { } buff && buff.ParamList.Count >= row.Heads.Count)));
}
