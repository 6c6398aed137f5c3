using Hexbond.Simulation.Battle.Units.Buffs;
using Hexbond.Simulation.Battle.Units.Heroes;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Buffs;

/// <summary>Sends a healing gift to every friend when the owner falls.</summary>
public sealed class Buff50052 : BaseActionTask
{
    private readonly List<HeroEntity> _friends = [];

    protected override void OnEnd()
    {
        if (OwnerEntity.IsSurvival)
            return;
        World.EntitySystem!.FindAllFriend(OwnerEntity, _friends);
        foreach (var friend in _friends)
            PartingGiftEntity.Send(OwnerEntity, friend);
    }
}
