namespace Hexbond.Simulation.Battle.Units.Skills;

public enum SkillStateEnum
{
    None = 0,

    /// <summary>Winding up.</summary>
    SpellStart = 1,

    /// <summary>Fired, and coming to an end.</summary>
    SpellAfter = 2,
}
