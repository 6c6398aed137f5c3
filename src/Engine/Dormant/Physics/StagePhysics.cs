using System.Numerics;
using Hexbond.Engine.Logging;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Timing;

namespace Hexbond.Engine.Dormant.Physics;

/// <summary>
/// The small physics of the stage, in floats: rays, overlaps, and bodies that move by their velocity and report what
/// they touch. Nothing pushes anything, and nothing that must agree between machines may ask it.
/// </summary>
public sealed class StagePhysics(FrameClock clock, Log log)
{
    /// <summary>In seconds of game time.</summary>
    public const float FixedDeltaTime = 0.02f;

    private readonly List<(Collider One, Collider Two)> _touches = [];
    private readonly List<(Collider One, Collider Two)> _lastTouches = [];
    private double _dueTime;

    /// <summary>Raised before every fixed step, also while <see cref="AutoSimulation"/> is off.</summary>
    public event Action? FixedUpdate;

    /// <summary>Whether fixed steps move the bodies and report touches. Rays and overlaps work either way.</summary>
    public bool AutoSimulation { get; set; } = true;

    internal List<Collider> Colliders { get; } = [];

    internal List<Rigidbody> Bodies { get; } = [];

    /// <summary>The nearest collider on a ray. One that the ray starts in is not hit.</summary>
    public RaycastHit? Raycast(Vector3 origin, Vector3 direction, float maxDistance, bool hitTriggers = true)
    {
        if (direction == Vector3.Zero)
            return null;
        direction = Vector3.Normalize(direction);
        RaycastHit? nearest = null;
        foreach (var collider in Colliders)
        {
            if ((hitTriggers || !collider.IsTrigger)
                && collider.Shape.Raycast(origin, direction) is { } distance
                && distance <= (nearest?.Distance ?? maxDistance))
            {
                nearest = new RaycastHit(collider, origin + direction * distance, distance);
            }
        }

        return nearest;
    }

    public List<Collider> OverlapSphere(Vector3 center, float radius) =>
        Overlap(new RoundedBox(center, Quaternion.Identity, Vector3.Zero, radius));

    public List<Collider> OverlapBox(Vector3 center, Vector3 halfExtents, Quaternion rotation) =>
        Overlap(new RoundedBox(center, rotation, halfExtents, Radius: 0));

    internal List<Collider> Overlap(RoundedBox shape) => Colliders.FindAll(collider => collider.Shape.Overlaps(shape));

    /// <summary>Runs the fixed steps that have come due in this frame.</summary>
    internal void Update()
    {
        for (_dueTime += clock.DeltaTime; _dueTime >= FixedDeltaTime; _dueTime -= FixedDeltaTime)
        {
            if (FixedUpdate is { } fixedUpdate)
                log.Guard(fixedUpdate);
            if (!AutoSimulation)
                continue;
            foreach (var body in Bodies)
                body.Transform.Position += body.Velocity * FixedDeltaTime;
            FindTouches();
            ReportChanges(_lastTouches, _touches, isTouching: false);
            ReportChanges(_touches, _lastTouches, isTouching: true);
        }
    }

    private void FindTouches()
    {
        _lastTouches.Clear();
        _lastTouches.AddRange(_touches);
        _touches.Clear();
        for (var i = 0; i < Colliders.Count; i++)
        {
            for (var j = i + 1; j < Colliders.Count; j++)
            {
                var (one, two) = (Colliders[i], Colliders[j]);
                if ((one.IsMoving || two.IsMoving) && one.Owner != two.Owner && one.Shape.Overlaps(two.Shape))
                    _touches.Add((one, two));
            }
        }
    }

    private void ReportChanges(List<(Collider, Collider)> pairs, List<(Collider, Collider)> known, bool isTouching)
    {
        foreach (var (one, two) in pairs)
        {
            if (known.Contains((one, two)) || known.Contains((two, one)))
                continue;
            one.Report(two, isTouching);
            two.Report(one, isTouching);
        }
    }
}

/// <summary>Where a ray has met a collider, and how far from its origin.</summary>
public readonly record struct RaycastHit(Collider Collider, Vector3 Point, float Distance)
{
    public SceneObject Owner => Collider.Owner;
}
