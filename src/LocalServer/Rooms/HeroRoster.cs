namespace Hexbond.LocalServer.Rooms;

/// <summary>All heroes of the game's table. Every match is dealt twenty of them, ten a side.</summary>
internal static class HeroRoster
{
    private const int LineUpSize = 10;

    private static readonly long[] Heroes = [.. ReadIds()];

    /// <summary>Nobody stands on both sides, or twice on one.</summary>
    public static (long[] First, long[] Second) Deal(Random random)
    {
        var heroes = Heroes.ToArray();
        random.Shuffle(heroes);
        return (heroes[..LineUpSize], heroes[LineUpSize..(2 * LineUpSize)]);
    }

    /// <summary>The second cell of a row is its id. The build has checked the table when it packed it.</summary>
    private static IEnumerable<long> ReadIds()
    {
        using var table = new StreamReader(typeof(HeroRoster).Assembly.GetManifestResourceStream("Hero.tsv")!);
        while (table.ReadLine() is { } line)
        {
            if (line != "" && line[0] != '#')
                yield return long.Parse(line.Split('\t')[1].Trim('"'));
        }
    }
}
