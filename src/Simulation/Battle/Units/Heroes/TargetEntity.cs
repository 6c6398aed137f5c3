using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Battle.Units.Heroes;

/// <summary>A unit that others can aim at.</summary>
public abstract class TargetEntity : BaseEntity
{
    protected internal override bool IsReusable => false;
}
