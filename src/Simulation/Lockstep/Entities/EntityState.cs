namespace Hexbond.Simulation.Lockstep.Entities;

/// <summary>Where an entity is in its life.</summary>
public enum EntityState
{
    /// <summary>Not in a battle: new, or back in the pool.</summary>
    Wait = 0,

    /// <summary>Being built; its components have not started.</summary>
    Summoning = 1,

    /// <summary>Alive. Only in this state is an entity updated.</summary>
    Survival = 2,

    Reborn = 3,

    /// <summary>Dying; the registry releases it in its next step.</summary>
    MarkDead = 4,

    Dead = 5,
}
