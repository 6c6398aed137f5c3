using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Tests.Lockstep;

/// <summary>Walks where chance leads it, has children and dies.</summary>
internal sealed class Wanderer : BaseEntity
{
    public override EntityType GetEntityType() => EntityType.MONSTER;

    public override Type[] GetEntityComps() => [typeof(TransformComponent), typeof(WanderComponent)];
}
