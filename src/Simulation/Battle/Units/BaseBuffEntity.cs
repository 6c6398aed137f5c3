using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units;

/// <summary>A buff that works on a unit.</summary>
public sealed class BaseBuffEntity : BaseEntity
{
    public override EntityType GetEntityType() => EntityType.BUFF;

    public override Type[] GetEntityComps() => [];
}
