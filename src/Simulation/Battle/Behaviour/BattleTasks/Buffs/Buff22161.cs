using Hexbond.Simulation.Battle.Units.Properties;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Buffs;

/// <summary>Weakens the owner's attacks for as long as the buff's row says.</summary>
public sealed class Buff22161 : BaseBuffAction
{
    protected override void OnBegin()
    {
        OwnerEntity.RaiseProperty(HeroProperty.AttackAD, -BuffLevelResult.Value);
        PlayEffect(OwnerEntity, Origin);
    }

    protected override void OnUpdate()
    {
        if (ElapsedTime >= BuffData.Value!.Duration)
            EndAction(false);
    }

    protected override void OnEnd() =>
        OwnerEntity.RaiseProperty(HeroProperty.AttackAD, BuffLevelResult.Value);
}
