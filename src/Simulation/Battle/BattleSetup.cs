using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Board;
using Hexbond.Simulation.Battle.Listening;
using Hexbond.Simulation.Battle.Match;
using Hexbond.Simulation.Data;
using Hexbond.Simulation.Lockstep;

namespace Hexbond.Simulation.Battle;

/// <summary>What a world is given in which units fight.</summary>
public sealed record BattleSetup : WorldSetup
{
    /// <summary>What the worlds of a match or of the tutorial need on top.</summary>
    public MatchSetup? Match { get; init; }

    public DataTableComponent? Tables { get; init; }

    /// <summary>The board that is fought on.</summary>
    public MapData? Map { get; init; }

    /// <summary>The trees that buffs and units run.</summary>
    public GraphLibrary? Graphs { get; init; }

    /// <summary>Whoever watches the battle. What he throws is kept out of it.</summary>
    public IBattleListener? Listener
    {
        get;
        init => field = value is null ? null : new GuardedBattleListener(value);
    }
}
