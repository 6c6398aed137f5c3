namespace Hexbond.Simulation.Dormant.Serialization;

public delegate object? FuncCreateObject();

/// <summary>The extended record types by id. Nothing is locked: register at start-up, before any reading.</summary>
public static class SerializationExtHelper
{
    private static readonly SortedSet<ushort> StructIds = [];
    private static readonly Dictionary<ushort, FuncCreateObject> Factories = [];

    /// <summary>A class needs a factory, which replaces an earlier one of the id.</summary>
    /// <returns>Whether the id is new.</returns>
    public static bool RegisterType<T>(ushort id, FuncCreateObject? factory = null)
    {
        if (factory is null && !typeof(T).IsValueType)
            throw new InvalidOperationException($"Class must have a Factory Function{id}");
        var isNew = !HasType(id);
        if (factory is not null)
            Factories[id] = factory;
        if (typeof(T).IsValueType)
            StructIds.Add(id);
        return isNew;
    }

    public static T? CreateType<T>(ushort id) => IsStruct(id) ? default : (T?)Factories[id]();

    public static bool IsStruct(ushort id) => StructIds.Contains(id);

    public static bool HasType(ushort id) => IsStruct(id) || Factories.ContainsKey(id);
}
