using Hexbond.Simulation.Battle.Units;
using Hexbond.Simulation.Battle.Units.Heroes;
using Hexbond.Simulation.Battle.Units.Teams;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Tests.Lockstep;

/// <summary>A hero that only stands on its side; its creator says which.</summary>
internal sealed class TestHero : HeroEntity
{
    public override Type[] GetEntityComps() => [typeof(TeamComponent), typeof(DestoryBaseComponent)];

    public override void OnInit(EntityCreateData data)
    {
        base.OnInit(data);
        Faction = (FactionEnum)data.Data!;
    }
}
