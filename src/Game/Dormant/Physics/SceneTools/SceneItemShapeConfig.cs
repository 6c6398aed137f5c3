using System.Numerics;
using Hexbond.Engine.Dormant.Physics;
using Hexbond.Engine.Scenes;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Game.Dormant.Physics.SceneTools;

/// <summary>Describes the stage's colliders of a scene item as shapes of the battle.</summary>
public sealed class SceneItemShapeConfig : Component
{
    private readonly List<Collider?> _colliders = [];
    private List<ColliderConfig> _configs = [];

    /// <summary>Adds one more collider, and begins the kept descriptions anew.</summary>
    public void Init(Collider? collider)
    {
        _configs = [];
        _colliders.Add(collider);
    }

    /// <summary>The descriptions that a caller keeps here; <see cref="GetAllConfig"/> adds none.</summary>
    public List<ColliderConfig> GetColliderConfigs() => _configs;

    /// <summary>The boxes and spheres; any other collider is left out.</summary>
    public List<ColliderConfig> GetAllConfig() => [.. _colliders.Select(Describe).OfType<ColliderConfig>()];

    private static ColliderConfig? Describe(Collider? collider) => collider switch
    {
        BoxCollider box => new(ShapeEnum.Box, box.Center, box.Size, Radius: 0, box.IsTrigger),
        SphereCollider sphere => new(ShapeEnum.Sphere, sphere.Center, Vector3.Zero, sphere.Radius, sphere.IsTrigger),
        _ => null,
    };
}

/// <summary>A box, which has a size, or a sphere, which has a radius.</summary>
public sealed record ColliderConfig(ShapeEnum Shape, Vector3 Center, Vector3 Size, float Radius, bool IsTrigger);
