namespace Hexbond.Engine.Scenes;

/// <summary>Keeps scene objects that are needed again and again, up to a number of idle ones.</summary>
public sealed class ObjectPool(IPoolFactory factory, int maxIdle) : IDisposable
{
    private readonly Stack<PooledObject> _idle = [];
    private bool _disposed;

    public int IdleCount => _idle.Count;

    /// <summary>An idle object if there is one, else a new one; as the factory left it.</summary>
    public SceneObject Take()
    {
        ObjectDisposedException.ThrowIf(_disposed, this);
        while (_idle.TryPop(out var idle))
        {
            idle.IsIdle = false;
            if (factory.IsUsable(idle.Owner))
                return idle.Owner;
            factory.Destroy(idle.Owner);
        }

        var created = factory.Create();
        created.Add<PooledObject>().Pool = this;
        return created;
    }

    public void Dispose()
    {
        _disposed = true;
        while (_idle.TryPop(out var idle))
            factory.Destroy(idle.Owner);
    }

    internal void Return(PooledObject returned)
    {
        if (returned.IsIdle || returned.IsDestroyed)
        {
            returned.Host.Log.Warning($"'{returned.Owner.Name}' came back to its pool twice, or destroyed.");
            return;
        }

        factory.Reset(returned.Owner);
        if (_disposed || _idle.Count >= maxIdle)
        {
            factory.Destroy(returned.Owner);
            return;
        }

        returned.IsIdle = true;
        _idle.Push(returned);
    }
}

/// <summary>Makes a scene object know the pool that it belongs to.</summary>
public sealed class PooledObject : Component
{
    public ObjectPool Pool { get; internal set; } = null!;
    public bool IsIdle { get; internal set; }

    /// <summary>Gives the object back to its pool.</summary>
    public void Free() => Pool.Return(this);
}
