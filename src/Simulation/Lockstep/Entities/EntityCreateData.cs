namespace Hexbond.Simulation.Lockstep.Entities;

/// <summary>A request for an entity.</summary>
public sealed class EntityCreateData : IPoolItem
{
    /// <summary>The number that the entity will have in its world.</summary>
    public int Id { get; set; }

    /// <summary>The row of the table that describes its kind: a hero, a bullet, a buff.</summary>
    public int EntityId { get; set; }

    public int Level { get; set; } = 1;

    /// <summary>The logic step in which it is made.</summary>
    public int Tick { get; set; }

    public Type EntityType { get; set; } = typeof(BaseEntity);

    public BaseEntity? Parent { get; set; }

    public CreatePointData? PointData { get; set; }

    public EntityCallbacks? Callbacks { get; set; }

    public object? Data { get; set; }

    public void Clear()
    {
        if (PointData is not null)
            TypedPool.Release(PointData);
        PointData = null;
        Parent = null;
        Callbacks = null;
        Data = null;
        Id = 0;
        EntityId = 0;
        Tick = 0;
        Level = 1;
    }
}
