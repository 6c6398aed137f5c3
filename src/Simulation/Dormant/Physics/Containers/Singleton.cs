namespace Hexbond.Simulation.Dormant.Physics.Containers;

/// <summary>
/// One object for the whole process, made at first use. No place for anything that belongs to a world.
/// </summary>
public static class Singleton<T> where T : class, new()
{
    private static T? _instance;

    public static T Instance => _instance ??= new T();

    public static void Destroy() => _instance = null;
}
