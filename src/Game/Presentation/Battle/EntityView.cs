using System.Numerics;
using Hexbond.Engine.Scenes;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Game.Presentation.Battle;

/// <summary>
/// Carries a scene object along with a unit or a bullet. That moves only in logic steps; what is seen glides from the
/// place before the last step to the place after it.
/// </summary>
internal class EntityView : Component
{
    public required BaseEntity Entity { get; init; }

    /// <summary>Whether the entity has left the battle. It must not be asked for anything then.</summary>
    public bool IsLeft { get; private set; }

    /// <summary>Where the entity stands now, which is seen when the next logic step comes.</summary>
    protected Vector3 Goal { get; private set; }

    protected Vector3 From { get; private set; }

    /// <summary>The entity has lived through a logic step.</summary>
    public virtual void FollowStep()
    {
        From = Goal;
        Goal = Entity.transform.position.ToVector3();
    }

    /// <param name="fraction">How much of the time until the next logic step is over.</param>
    public void Glide(float fraction) => Transform.Position = Vector3.Lerp(From, Goal, fraction);

    public void Leave()
    {
        IsLeft = true;
        Disappear();
    }

    /// <summary>A named place of the model, or the model's own.</summary>
    public virtual Transform PointOf(string? name) => Transform;

    protected virtual void Disappear() => Owner.Destroy();

    protected void JumpToGoal() => From = Goal;

    protected override void OnCreate()
    {
        From = Goal = Entity.transform.position.ToVector3();
        Transform.Position = Goal;
        Transform.LocalEulerAngles = new Vector3(0, Entity.transform.deg.AsFloat(), 0);
    }
}
