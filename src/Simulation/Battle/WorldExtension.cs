using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Board;
using Hexbond.Simulation.Battle.Listening;
using Hexbond.Simulation.Data;
using Hexbond.Simulation.Lockstep;

namespace Hexbond.Simulation.Battle;

/// <summary>What a battle reaches through its world.</summary>
public static class WorldExtension
{
    private static readonly SilentListener Nobody = new();

    extension(BaseWorld world)
    {
        public DataTableComponent Tables => world.BattleSetup?.Tables
            ?? throw new InvalidOperationException("This world was given no tables.");

        public MapData Map => world.BattleSetup?.Map
            ?? throw new InvalidOperationException("This world was given no board.");

        /// <summary>The trees that buffs and units run.</summary>
        public GraphLibrary Graphs => world.BattleSetup?.Graphs
            ?? throw new InvalidOperationException("This world was given no graphs.");

        /// <summary>Whoever watches the battle; it goes the same way when nobody does, and when they throw.</summary>
        public IBattleListener Listener => world.BattleSetup?.Listener ?? Nobody;

        /// <summary>The match that is fought in this world.</summary>
        public IBattleMatch Match => world.GetSingleton<KnownMatch>().Match ??= world.GetSystem<IBattleMatch>()
            ?? throw new InvalidOperationException("No match is fought in this world.");

        private BattleSetup? BattleSetup => world.Setup as BattleSetup;
    }

    /// <summary>Units ask for their match many times in a step.</summary>
    private sealed class KnownMatch
    {
        public IBattleMatch? Match { get; set; }
    }
}
