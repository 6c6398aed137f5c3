using Hexbond.Simulation.Battle.Units.Buffs;
using Hexbond.Simulation.Battle.Units.Heroes;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Buffs;

/// <summary>
/// Summons the unit that leads a bombardment. There is only one of them in the whole battle: who comes too late has
/// none, whatever the side.
/// </summary>
public sealed class Buff50034 : BaseActionTask
{
    protected override void OnBegin()
    {
        var entities = World.EntitySystem!;
        if (entities.GetAllEntities().OfType<SummonerEntity>().Any())
        {
            EndAction();
            return;
        }

        var level = OwnerEntity.GetComponent<EntityBuffComponent>()?.GetBuffLevel(SummonerEntity.SummoningBuff) ?? 0;
        entities.CreateEntity<SummonerEntity>(SummonerEntity.Kind, parent: OwnerEntity, level: level);
    }
}
