using Hexbond.Simulation.Battle.Units.Buffs;

namespace Hexbond.Game.Screens.Battle.Fetters;

/// <summary>Chooses the fetters that the screens show.</summary>
internal static class FetterLists
{
    /// <summary>Those that enough heroes carry for a first level, the one with the most heroes first.</summary>
    public static List<FetterInfo> Reached(this IEnumerable<FetterInfo> fetters) =>
        [.. fetters.Where(info => info.CalcFetterLevel() >= 1).Order()];
}
