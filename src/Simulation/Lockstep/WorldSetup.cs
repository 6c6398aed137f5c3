using Hexbond.Simulation.Battle;
using Hexbond.Simulation.Battle.Behaviour.Graphs;
using Hexbond.Simulation.Battle.Board;
using Hexbond.Simulation.Battle.Match;
using Hexbond.Simulation.Data;

namespace Hexbond.Simulation.Lockstep;

/// <summary>What a world is given when it is made. Worlds of one process share nothing but what stands here.</summary>
public sealed record WorldSetup
{
    private readonly int? _roomSeed;

    /// <summary>The same on every client of a match.</summary>
    public required int RandomSeed { get; init; }

    /// <summary>The seed of the hits and of the sign-in bonus; without a room it is <see cref="RandomSeed"/>.</summary>
    public int RoomSeed { get => _roomSeed ?? RandomSeed; init => _roomSeed = value; }

    /// <summary>What the worlds of a match or of the tutorial need on top.</summary>
    public MatchSetup? Match { get; init; }

    public ViewSystems ViewSystems { get; init; }

    public DataTableComponent? Tables { get; init; }

    /// <summary>The board that is fought on.</summary>
    public MapData? Map { get; init; }

    /// <summary>The trees that buffs and units run.</summary>
    public GraphLibrary? Graphs { get; init; }

    /// <summary>The client's services, for systems that live outside the simulation.</summary>
    public IServiceProvider? Services { get; init; }

    public IGameMessenger? Messenger { get; init; }

    public IBattleListener? Listener { get; init; }

    public ISystemProbe? Probe { get; init; }

    /// <summary>Called when the world has dropped its graphs. Who plays many worlds in a row leaves it out.</summary>
    public Action? CollectGarbage { get; init; }
}
