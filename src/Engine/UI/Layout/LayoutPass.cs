using System.Numerics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.UI.Layout;

/// <summary>
/// Applies every layout component below an object, the innermost first. It runs each frame and changes nothing where
/// nothing changed, so there are no dirty flags.
/// </summary>
public static class LayoutPass
{
    public static void Run(SceneObject top)
    {
        if (!top.Active)
            return;
        foreach (var child in top.Children)
            Run(child);
        foreach (var component in top.Components)
        {
            if (component is LayoutComponent { Enabled: true } layout)
                layout.Apply();
        }
    }

    /// <summary>Gives a child its size; what it holds is laid out anew when that changed something.</summary>
    internal static void Resize(RectTransform child, Vector2 size)
    {
        if (Vector2.DistanceSquared(child.Size, size) < 0.0001f)
            return;
        child.Resize(size);
        Run(child.Owner);
    }
}
