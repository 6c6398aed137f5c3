using Hexbond.Simulation.Lockstep.Entities;

namespace Hexbond.Simulation.Lockstep;

/// <summary>The system of a world that looks at the battle for the player.</summary>
public interface IBattleCamera
{
    /// <summary>Follows the entity from now on.</summary>
    void BindTargetEntity(BaseEntity baseEntity);
}
