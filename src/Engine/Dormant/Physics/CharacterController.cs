using System.Numerics;

namespace Hexbond.Engine.Dormant.Physics;

/// <summary>
/// An upright capsule that walks: it follows the ground, climbs low steps, slides along walls and falls.
/// </summary>
public sealed class CharacterController : CapsuleCollider
{
    private const float Gravity = 9.81f;

    private float _fallSpeed;

    /// <summary>The highest step that it takes, up or down.</summary>
    public float StepOffset { get; set; } = 0.3f;

    public bool IsGrounded { get; private set; }

    internal override bool IsMoving => true;

    /// <summary>Walks for the length of this frame, in units a second; gravity decides the height.</summary>
    /// <returns>Whether it stands on something.</returns>
    public bool SimpleMove(Vector3 speed)
    {
        // Axis by axis, so that a wall takes only the part of the move that goes into it.
        var seconds = Host.Clock.DeltaTime;
        TryMove(Vector3.UnitX * speed.X * seconds);
        TryMove(Vector3.UnitZ * speed.Z * seconds);
        Fall(seconds);
        return IsGrounded;
    }

    private void TryMove(Vector3 move)
    {
        var here = Shape with { Center = Shape.Center + Vector3.UnitY * StepOffset };
        var there = here with { Center = here.Center + move };

        // What it is stuck in already does not hold it.
        var inTheWay = Host.Physics.Overlap(there).Where(other => !other.IsTrigger && other.Owner != Owner);
        if (inTheWay.All(other => other.Shape.Overlaps(here)))
            Transform.Position += move;
    }

    private void Fall(float seconds)
    {
        _fallSpeed += Gravity * seconds;
        var shape = Shape;
        var toFeet = shape.HalfExtents.Y + shape.Radius;
        var drop = _fallSpeed * seconds;
        var reach = toFeet + drop + (IsGrounded ? StepOffset : 0);
        var ground = Host.Physics.Raycast(shape.Center, -Vector3.UnitY, reach, hitTriggers: false);
        Transform.Position -= Vector3.UnitY * (ground?.Distance - toFeet ?? drop);
        IsGrounded = ground is not null;
        if (IsGrounded)
            _fallSpeed = 0;
    }
}
