using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Data;
using Hexbond.Simulation.Lockstep;

namespace Hexbond.Rounds;

/// <summary>Gives a world the game's own tables, trees and board.</summary>
public static class GameSetup
{
    public static WorldSetup New(int seed, IBattleListener? listener = null, DataTableComponent? tables = null) => new()
    {
        RandomSeed = seed,
        Tables = tables ?? GameTables.Shared,
        Graphs = GameTrees.Shared,
        Map = GameMap.Shared,
        Listener = listener,
    };
}
