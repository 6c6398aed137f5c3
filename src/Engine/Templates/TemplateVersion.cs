using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Templates;

/// <summary>What a template's file said when it was read.</summary>
public sealed record TemplateVersion(string Path, SceneObject Template);
