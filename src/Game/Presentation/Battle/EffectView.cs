using System.Numerics;
using Hexbond.Engine.Graphics.Particles;
using Hexbond.Engine.Scenes;
using Hexbond.Simulation.Data.Rows;

namespace Hexbond.Game.Presentation.Battle;

/// <summary>Keeps an effect where it belongs, and ends it in time.</summary>
internal sealed class EffectView : Component
{
    private float _seconds;

    public required DREffectData Row { get; init; }

    /// <summary>On whom the effect sits.</summary>
    public EntityView? Followed { get; init; }

    /// <summary>The place on the model that the effect goes along with.</summary>
    public Transform? Point { get; init; }

    public Vector3 Offset { get; init; }

    /// <summary>Where it flies to, if it does.</summary>
    public Transform? Goal { get; init; }
    public float Speed { get; init; }
    public float ArriveDistance { get; init; }

    public void End()
    {
        if (!Owner.IsDestroyed)
            Owner.Get<ParticleEmitter>()!.Stop();
    }

    protected override void OnCreate() => Follow(Transform.Position);

    protected override void OnUpdate()
    {
        _seconds += Host.Clock.DeltaTime;
        var isOver = Row.Duration >= 0 && _seconds >= Row.Duration.AsFloat();
        if (isOver || (Row.FollowDispose && Followed is { IsLeft: true }))
            End();
        else if (Goal is not null)
            Fly(Goal.Position + Offset);
        else if (Point is { Owner.IsDestroyed: false })
            Follow(Point.Position);
    }

    private void Follow(Vector3 position) =>
        Transform.Position = position + Vector3.Transform(Offset, Followed?.Transform.Rotation ?? Quaternion.Identity);

    private void Fly(Vector3 goal)
    {
        var direction = goal - Transform.Position;
        if (direction.Length() < ArriveDistance)
            End();
        else
            Transform.Position += Vector3.Normalize(direction) * Speed * Host.Clock.DeltaTime;
    }
}
