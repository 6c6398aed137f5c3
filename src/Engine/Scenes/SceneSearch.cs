namespace Hexbond.Engine.Scenes;

/// <summary>
/// Finding things in a tree of scene objects, from the top down. Results are lists of their own: what happens later
/// doesn't change them.
/// </summary>
public static class SceneSearch
{
    public static List<SceneObject> SelfAndDescendants(this SceneObject top)
    {
        List<SceneObject> found = [];
        Collect(top, found);
        return found;
    }

    /// <summary>The first object of this name below another, active or not. Names may hold any character.</summary>
    public static SceneObject? Find(this SceneObject top, string name) =>
        top.SelfAndDescendants().Skip(1).FirstOrDefault(found => found.Name == name);

    public static T? GetInChildren<T>(this SceneObject top, bool includeInactive = false) where T : class =>
        top.GetAllInChildren<T>(includeInactive).FirstOrDefault();

    /// <summary>The components of a type on an object and everything below it.</summary>
    public static List<T> GetAllInChildren<T>(this SceneObject top, bool includeInactive = false) where T : class
    {
        List<T> found = [];
        if (includeInactive || top.ActiveInHierarchy)
            Collect(top, includeInactive, found);
        return found;
    }

    private static void Collect(SceneObject top, List<SceneObject> found)
    {
        found.Add(top);
        foreach (var child in top.Children)
            Collect(child, found);
    }

    private static void Collect<T>(SceneObject top, bool includeInactive, List<T> found) where T : class
    {
        foreach (var component in top.Components)
        {
            if (component is T one)
                found.Add(one);
        }

        foreach (var child in top.Children)
        {
            if (includeInactive || child.Active)
                Collect(child, includeInactive, found);
        }
    }
}
