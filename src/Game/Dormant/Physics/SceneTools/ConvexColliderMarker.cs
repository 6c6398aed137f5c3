using System.Numerics;
using Hexbond.Engine.Dormant.Physics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Dormant.Physics.SceneTools;

/// <summary>A convex wall in the place of the object's <see cref="BoxCollider"/>; without one it is no wall.</summary>
public sealed class ConvexColliderMarker : BaseColliderMarker
{
    public ObstacleWall? ObstacleWall { get; set; }

    /// <summary>From the box's center at the object's height, along the axes of the world.</summary>
    public Vector3[] Vertices { get; set; } = [];

    private Vector3 Center => Transform.Position + (Owner.Get<BoxCollider>()?.Center ?? default) with { Y = 0 };

    protected override void OnStart()
    {
        if (Owner.Get<BoxCollider>() is not { } box)
            return;
        TakeTransform(Center, box.Size * Transform.LocalScale);
        SceneMapData.Instance(Host).AddWallColliderMarker(this);
    }

    protected override Vector3[] GetGizmoCorners() =>
        ObstacleWall is { ShowGizmos: true } ? Array.ConvertAll(Vertices, vertex => Center + vertex) : [];
}

/// <summary>A wall of convex pieces, whose gizmos are switched together.</summary>
public sealed class ObstacleWall : Component
{
    public bool ShowGizmos { get; set; } = true;
}
