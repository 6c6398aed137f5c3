namespace Hexbond.Simulation.Lockstep;

public abstract partial class BaseWorld
{
    private readonly List<object> _singletons = [];

    /// <summary>
    /// The world's one object of this class, made at the first question and forgotten when the world begins anew.
    /// The extension members of higher layers keep here what they remember of a world.
    /// </summary>
    internal T GetSingleton<T>() where T : class, new()
    {
        foreach (var singleton in _singletons)
        {
            if (singleton.GetType() == typeof(T))
                return (T)singleton;
        }

        var made = new T();
        _singletons.Add(made);
        return made;
    }
}
