namespace Hexbond.Simulation.Lockstep;

/// <summary>What a world is given when it is made. Worlds of one process share nothing but what stands here.</summary>
public record WorldSetup
{
    private readonly int? _roomSeed;

    /// <summary>The same on every client of a match.</summary>
    public required int RandomSeed { get; init; }

    /// <summary>
    /// The seed of hits and sign-in bonus; from the second fight on, of all chance. Without a room it is
    /// <see cref="RandomSeed"/>.
    /// </summary>
    public int RoomSeed { get => _roomSeed ?? RandomSeed; init => _roomSeed = value; }

    public ViewSystems ViewSystems { get; init; }

    /// <summary>The client's services, for systems that live outside the simulation.</summary>
    public IServiceProvider? Services { get; init; }

    public IGameMessenger? Messenger { get; init; }

    public ISystemProbe? Probe { get; init; }

    /// <summary>Called when the world has dropped its graphs. Who plays many worlds in a row leaves it out.</summary>
    public Action? CollectGarbage { get; init; }
}
