namespace Hexbond.LocalServer.Accounts;

/// <summary>The heroes that a player brings into every match.</summary>
public static class LineUp
{
    private const int Length = 10;

    private static readonly long[] Heroes =
    [
        1206, 1207, 1208, 1209, 1212, 1214, 1215, 1217, 1219, 1221, 1222, 1226, 1230, 1231, 1318,
        20001, 20002, 20003, 20004, 20005, 20006, 20007, 20008, 20009, 20010, 20011, 20012, 20013,
        20015, 20017, 20018, 20019, 20020, 20021, 20022,
    ];

    /// <summary>Draws ten different heroes.</summary>
    public static IReadOnlyList<long> Draw(Random random)
    {
        var heroes = Heroes.ToArray();
        random.Shuffle(heroes);
        return heroes[..Length];
    }
}
