using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Pools;

/// <summary>Makes a scene object know the pool that it belongs to.</summary>
public sealed class PooledObject : Component
{
    public ObjectPool Pool { get; internal set; } = null!;
    public bool IsIdle { get; internal set; }

    /// <summary>Gives the object back to its pool.</summary>
    public void Free() => Pool.Return(this);
}
