using Hexbond.Simulation.Battle.Units.Buffs;
using Hexbond.Simulation.Data;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Battle.LineUps;

/// <summary>What players see of the fetters before a fight begins.</summary>
public static class LineUpFetters
{
    /// <summary>Who fights in a round, counted from 0: first two, then three, then five.</summary>
    public static IEnumerable<TeamMember> GetRoundList(this IReadOnlyList<TeamMember> lineUp, int round) => round switch
    {
        0 => lineUp.Take(2),
        1 => lineUp.Skip(2).Take(3),
        2 => lineUp.Skip(5).Take(5),
        _ => [],
    };

    /// <summary>
    /// Every fetter that one of them has, with how many have it, in the order in which they first come.
    /// </summary>
    public static IEnumerable<FetterInfo> GetFetters(this IEnumerable<TeamMember> members, DataTableComponent tables) =>
        from member in members
        from fetter in tables.RequireDataRow<DRHero>(member.HeroModel.Id).Fetter
        group fetter by fetter into shared
        select new FetterInfo(tables.RequireDataRow<DRFetter>(shared.Key), shared.Count());
}
