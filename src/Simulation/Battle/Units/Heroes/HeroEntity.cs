using Hexbond.Simulation.Battle.Units.Teams;
using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Heroes;

public abstract class HeroEntity : TargetEntity
{
    public FactionEnum Faction { get; protected set; }

    public override EntityType GetEntityType() => EntityType.HERO;

    public override int GetTeamId() => (int)Faction;
}
