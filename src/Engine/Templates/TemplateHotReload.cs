using Hexbond.Engine.Assets;
using Hexbond.Engine.Graphics2D;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Templates;

/// <summary>Brings what differs between two versions of a template to a living copy of the older one.</summary>
internal static class TemplateHotReload
{
    public static void Apply(SceneObject before, SceneObject after, SceneObject living)
    {
        if (before.Active != after.Active)
            living.Active = after.Active;
        if (before.Transform.LocalScale != after.Transform.LocalScale)
            living.Transform.LocalScale = after.Transform.LocalScale;
        if (before.Transform.LocalRotation != after.Transform.LocalRotation)
            living.Transform.LocalRotation = after.Transform.LocalRotation;
        foreach (var edited in after.Components)
            ApplyValues(before.Components.FirstOrDefault(found => found.GetType() == edited.GetType()), edited, living);
        ApplyChildren(before, after, living);
    }

    private static void ApplyValues(Component? before, Component after, SceneObject living)
    {
        var target = living.Components.FirstOrDefault(found => found.GetType() == after.GetType())
            ?? living.Add((Component)Activator.CreateInstance(after.GetType())!);
        foreach (var property in TemplateCopy.AuthoredBy(after.GetType()))
        {
            if (property.PropertyType != typeof(Sprite) && !ValueParser.CanRead(property.PropertyType))
                continue;
            var value = property.GetValue(after);
            if (before is null || !Equals(value, property.GetValue(before)))
                property.SetValue(target, value);
        }
    }

    private static void ApplyChildren(SceneObject before, SceneObject after, SceneObject living)
    {
        foreach (var gone in before.Children)
        {
            if (Match(gone, after) is null)
                Match(gone, living)?.Destroy();
        }

        foreach (var child in after.Children)
        {
            if (Match(child, living) is not { } present)
                child.Instantiate(living).SiblingIndex = child.SiblingIndex;
            else if (Match(child, before) is { } older)
                Apply(older, child, present);
        }
    }

    /// <summary>The child of another parent that corresponds to this one: the first, second .. of its name.</summary>
    private static SceneObject? Match(SceneObject child, SceneObject parent)
    {
        var index = child.Parent!.Children.TakeWhile(other => other != child).Count(other => other.Name == child.Name);
        return parent.Children.Where(other => other.Name == child.Name).ElementAtOrDefault(index);
    }
}
