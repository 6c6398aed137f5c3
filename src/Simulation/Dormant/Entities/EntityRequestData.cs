using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Dormant.Entities;

/// <summary>A request for an entity whose class is not chosen yet.</summary>
public sealed record EntityRequestData(CreatePointData? PointData, EntityCallbacks? Callbacks)
{
    public int EntityId { get; init; }

    public int Level { get; init; }

    public static EntityRequestData Create(CreatePointData? pointData, EntityCallbacks? callback = null) =>
        new(pointData, callback);
}
