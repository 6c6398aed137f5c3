using Hexbond.Engine.Graphics;

namespace Hexbond.Game.Presentation.BindPoints;

/// <summary>Reaches the materials of a model's meshes.</summary>
public static class RendererTool
{
    /// <summary>The first material itself, not a copy: a change shows on every mesh that shares it.</summary>
    public static Material GetMaterial(this MeshView renderer) => renderer.Materials[0];
}
