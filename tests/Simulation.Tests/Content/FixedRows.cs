using Hexbond.Simulation.Data;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Simulation.Tests.Content;

/// <summary>Rows that the code asks for by number.</summary>
internal static class FixedRows
{
    private const int BattleMap = 101;
    private const int FallingHero = 20005;

    public static IEnumerable<string> Check(ContentTables content) =>
        [.. Missing<DRMap>(content, BattleMap), .. Missing<DREffectData>(content, FallingHero)];

    private static IEnumerable<string> Missing<T>(ContentTables content, params int[] ids) where T : class, IDataRow =>
        ids.Where(id => !content.Has<T>(id)).Select(id => $"{ContentTables.FileOf<T>()}: Row {id} is missing");
}
