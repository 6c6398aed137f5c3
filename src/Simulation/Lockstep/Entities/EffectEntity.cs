namespace Hexbond.Simulation.Lockstep.Entities;

/// <summary>
/// Something that is only seen. It counts its own ids and stands outside the state hash, so that a client may show
/// more or fewer of them.
/// </summary>
public abstract class EffectEntity : BaseEntity
{
    /// <summary>The entity that the effect goes along with.</summary>
    public BaseEntity? FollowParent { get; protected set; }

    public override EntityType GetEntityType() => EntityType.EFFECT;
}
