namespace Hexbond.Simulation.Lockstep;

/// <summary>
/// Lends objects by their class. Every thread has a pool of its own, so that worlds on several threads never
/// share an object and nothing is locked.
/// </summary>
public static class TypedPool
{
    [ThreadStatic]
    private static Dictionary<Type, Stack<IPoolItem>>? _idle;

    public static T Acquire<T>() where T : class, IPoolItem, new() => TakeIdle(typeof(T)) as T ?? new T();

    public static IPoolItem Acquire(Type type) => TakeIdle(type) ?? (IPoolItem)Activator.CreateInstance(type)!;

    public static void Release(IPoolItem item)
    {
        item.Clear();
        _idle ??= [];
        if (!_idle.TryGetValue(item.GetType(), out var items))
            _idle.Add(item.GetType(), items = new Stack<IPoolItem>());
        items.Push(item);
    }

    /// <summary>Lets go of everything that lies idle on this thread.</summary>
    public static void ClearAll() => _idle = null;

    private static IPoolItem? TakeIdle(Type type) =>
        _idle is not null && _idle.TryGetValue(type, out var items) && items.TryPop(out var item) ? item : null;
}

/// <summary>An object that comes and goes often and is used again.</summary>
public interface IPoolItem
{
    /// <summary>Forgets the life that has ended. The pool calls it when the object is given back.</summary>
    void Clear();
}
