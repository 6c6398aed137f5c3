using System.Numerics;
using Hexbond.Engine.Scenes;
using Quaternion = System.Numerics.Quaternion;

namespace Hexbond.Game.Presentation.Views;

/// <summary>Makes the models of one entity type, and puts those that come back as the template is.</summary>
/// <param name="entityId">The entity type id.</param>
/// <param name="template">What is copied.</param>
/// <param name="parent">What the copies hang under.</param>
internal sealed class EntityViewFactory(int entityId, SceneObject template, SceneObject parent) : IPoolFactory
{
    public int EntityId => entityId;
    public Vector3 NormalScale { get; } = template.Transform.LocalScale;

    public SceneObject Create() => template.Instantiate(parent);

    public void Reset(SceneObject returned)
    {
        returned.Active = false;
        returned.Name = template.Name + " - Back";
        if (returned.Parent != parent)
            returned.SetParent(parent);
        returned.Transform.Position = Vector3.Zero;
        returned.Transform.Rotation = Quaternion.Identity;
        returned.Transform.LocalScale = NormalScale;
    }
}
