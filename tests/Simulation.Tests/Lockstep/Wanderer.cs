using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Tests.Lockstep;

/// <summary>Walks where chance leads it, until it leaves its place to a child.</summary>
internal sealed class Wanderer : BaseEntity
{
    public override EntityType GetEntityType() => EntityType.MONSTER;

    public override Type[] GetEntityComps() => [typeof(TransformComponent), typeof(WanderComponent)];
}
