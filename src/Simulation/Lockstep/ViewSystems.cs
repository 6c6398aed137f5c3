namespace Hexbond.Simulation.Lockstep;

/// <summary>
/// The systems that are only seen. A world runs those that it is given at their places among its own; without them,
/// and whatever they throw in a logic step, the battle goes the same way.
/// </summary>
public readonly record struct ViewSystems(BaseSystem? Camera, BaseSystem? Effects, BaseSystem? ViewCache)
{
    /// <summary>The entry of one of them in a world's list of systems, or no entry.</summary>
    internal static Type[] TypeOf(BaseSystem? system) => system is null ? [] : [system.GetType()];

    internal BaseSystem? Find(Type type) =>
        Array.Find([Camera, Effects, ViewCache], system => system?.GetType() == type);

    internal bool Contains(BaseSystem system) => system == Camera || system == Effects || system == ViewCache;
}
