using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Tests.Lockstep;

/// <summary>Fails while it is made, after it has been registered.</summary>
internal sealed class BrokenUnit : TargetEntity
{
    public override EntityType GetEntityType() => EntityType.MONSTER;

    public override Type[] GetEntityComps() => [typeof(DiaryComponent), typeof(DiaryComponent)];
}
