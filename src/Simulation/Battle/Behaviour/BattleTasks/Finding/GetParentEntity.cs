using Hexbond.Simulation.Battle.Units.Heroes;

namespace Hexbond.Simulation.Battle.Behaviour.BattleTasks.Finding;

/// <summary>
/// Despite its name, finds the living enemies of the <see cref="BaseActionTask.CreatorEntity"/>.
/// </summary>
public sealed class GetParentEntity : FindHeroesAction
{
    protected override void Find(List<HeroEntity> found) => World.EntitySystem!.FindAllTarget(CreatorEntity, found);
}
