using System.Numerics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Dormant.Physics;

/// <summary>Moves its object in every fixed step. Its colliders report what they touch, but nothing stops it.</summary>
public sealed class Rigidbody : Component
{
    /// <summary>In units a second, in the world.</summary>
    public Vector3 Velocity { get; set; }

    protected override void OnEnable() => Host.Physics.Bodies.Add(this);

    protected override void OnDisable() => Host.Physics.Bodies.Remove(this);
}
