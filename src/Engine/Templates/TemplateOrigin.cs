using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Templates;

/// <summary>Remembers on the root of a template, and of its copies, where it came from.</summary>
public sealed class TemplateOrigin : Component
{
    public TemplateVersion Version { get; set; } = null!;
}

/// <summary>What a template's file said when it was read.</summary>
public sealed record TemplateVersion(string Path, SceneObject Template);
