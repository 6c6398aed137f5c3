namespace Hexbond.Simulation.Dormant.Physics.Containers;

/// <summary>Lends objects, the last returned first. It never resets one: who returns it clears it.</summary>
public sealed class ClassObjectPool<T> where T : class, new()
{
    private readonly Stack<T> _pool = new();
    private readonly int _maxCount;

    /// <param name="maxCount">How many it makes in advance and keeps at most; 0 or less keeps all.</param>
    public ClassObjectPool(int maxCount)
        : this(maxCount, maxCount)
    {
    }

    private ClassObjectPool(int initialCount, int maxCount)
    {
        _maxCount = maxCount;
        for (var i = 0; i < initialCount; i++)
            _pool.Push(new T());
    }

    /// <summary>How many were handed out and have not come back.</summary>
    public int NoRecycleCount { get; private set; }

    /// <summary>A pool that keeps all that it has grown to, so that a crowded world stops allocating too.</summary>
    public static ClassObjectPool<T> Growing(int initialCount) => new(initialCount, maxCount: 0);

    public T? Spawn(bool createIfPoolEmpty) => _pool.Count > 0 || createIfPoolEmpty ? Spawn() : null;

    /// <summary>Makes a new object if none lies idle.</summary>
    public T Spawn()
    {
        NoRecycleCount++;
        return _pool.TryPop(out var item) ? item : new T();
    }

    /// <summary>Returns whether the pool keeps the object.</summary>
    public bool Recycle(T? item)
    {
        if (item is null)
            return false;
        NoRecycleCount--;
        if (_maxCount > 0 && _pool.Count >= _maxCount)
            return false;
        _pool.Push(item);
        return true;
    }

    public void Destroy() => _pool.Clear();
}
