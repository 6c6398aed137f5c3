using Hexbond.Simulation.Battle.Behaviour.Blackboards;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Showing;

/// <summary>Shows any effect, on the owner or on another unit.</summary>
public sealed class PlayEffect : ShowEffectAction
{
    public BoundParameter<int> EffectId { get; } = new();

    /// <summary>The unit that it is seen on; 0 is the owner.</summary>
    public BoundParameter<int> PlayEffectEntityId { get; } = new();

    protected override void OnBegin()
    {
        if (PlayEffectEntityId.Value == 0)
            Show(EffectId.Value, CreatorEntity, OwnerEntity);
        else if (FindEntity(PlayEffectEntityId.Value) is { } entity)
            Show(EffectId.Value, entity, entity);
        else
            EndAction(false);
    }
}
