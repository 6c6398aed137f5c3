using Hexbond.Simulation.Battle.Behaviour.Blackboards;
using Hexbond.Simulation.Battle.Units.Properties;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Buffs;

/// <summary>Ends an effect when the owner's shield against magic is gone.</summary>
public sealed class Buff50072 : BaseActionTask
{
    public BoundParameter<int> ReturnEffectID { get; } = new();

    protected override void OnUpdate()
    {
        if (OwnerEntity.GetProperty(HeroProperty.SpellShield) > 0)
            return;
        World.Listener.RemoveEffect(ReturnEffectID.Value);
        EndAction();
    }
}
